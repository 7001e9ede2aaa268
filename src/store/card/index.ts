import { defineStore } from 'pinia'
import { get, getList, getPage, post, postId } from '@/core/http'
import type { MemberInfo } from '@/store/member/types'
import type {
  CardBackground,
  CardChange,
  CardDraft,
  CardForm,
  CardHolderRow,
  CardInfo,
  CardSaleRecord,
  CardStopRecord,
  CardUpdate,
  MemberCard,
  MembershipInterest,
  PickedService,
} from './types'

/** The cards on sale, those that members hold, and the card that is being made, which several screens work on. */
export const useCardStore = defineStore('card', {
  state: () => ({
    cardInfo: { service: [] } as CardDraft,
    /** The services picked for the card that is being made. */
    projectList: [] as PickedService[],
    descriptionOfMembershipInterests: { forcedViewing: false, messageContent: '' } as Partial<MembershipInterest>,
    chooseCardBg: {} as Partial<CardBackground>,
  }),
  actions: {
    cardBgList: getList<{ tenantId: string; cardType: string }, CardBackground>('/api/cardBgList'),
    queryCardList: getPage<{ tenantId: string; shopId: string }, CardInfo>('/api/cardList'),
    queryServiceListForCard: getPage<{ search: string; type: 'service' }, PickedService>(
      '/api/goodsv2/queryServiceListForCard',
    ),
    addCardInfo: post<CardForm>('/api/addCardInfo'),
    queryCardDetail: get<{ cardId: string }, CardInfo>('/api/cardDetail'),
    cardGroupMembers: getPage<{ cardId: string }, CardHolderRow>('/api/cardGroupMembers'),
    levelMembers: getPage<{ levelId: string }, MemberInfo>('/api/levelMembers'),
    deleteCard: postId('/api/deleteCard/'),
    updateCardInfo: post<CardUpdate>('/api/updateCardInfo'),
    cardStatus: ({ cardId, status }: { cardId: string; status: CardInfo['status'] }) =>
      postId(`/api/cardStatus/${cardId}/`)(status),
    /** How many cards have been sold today. */
    sellCardNumber: get<{ shopId?: string }, number>('/api/sellCardNumber'),
    /** For so many days; 0 is until somebody resumes the card. */
    stopMemberCard: post<{ id: string; stopDay: number }, CardChange>('/api/stopMemberCard'),
    recoveryMemberCard: postId<CardChange>('/api/recoveryMemberCard/'),
    delMemberCard: postId('/api/delMemberCard/'),
    /** The totals hold `paymentMoney`. */
    cardSalesRecordList: getPage<{ goodId: string; shopId: string }, CardSaleRecord>('/api/cardSalesRecordList'),
    stopCardRecord: getList<{ memberCardId: string }, CardStopRecord>('/api/stopCardRecord'),
    memberCanUseStoreCardList: getPage<{ memberId: string }, MemberCard>('/api/memberCanUseStoreCardList'),
    queryCardListForAssign: getList<void, CardInfo>('/api/queryCardListForAssign'),
    queryShopHasCard: getList<{ shopId: string }, CardInfo>('/api/queryShopHasCard'),
    /** `allCard` is every card, whatever `cardId` names. */
    assignShopCard: post<{ shopId: string; cardId: string[]; allCard: boolean }>('/api/assignShopCard'),
    /** Nothing, when none of the member's stored-value cards has that tag. */
    queryStoreCardByNfc: get<{ memberId: string; shopId: string; nfcNo: string }, MemberCard | undefined>(
      '/api/queryStoreCardByNfc',
    ),

    setCardInfo(card: CardDraft) {
      this.cardInfo = card
    },
    setProjectList(services: PickedService[]) {
      this.projectList = services
    },
    setMemberShipInterest(interest: Partial<MembershipInterest>) {
      this.descriptionOfMembershipInterests = interest
    },
    setChooseCardBg(face: Partial<CardBackground>) {
      this.chooseCardBg = face
    },
  },
})
