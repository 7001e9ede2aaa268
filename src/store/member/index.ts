import { defineStore } from 'pinia'
import { get, getEnvelope, getList, getPage, post, postId } from '@/core/http'
import type { CardInfo, MemberCard } from '@/store/card/types'
import type { TenantLevel } from '@/store/memberLevel/types'
import type {
  CardGroup,
  CardNumbers,
  CardSale,
  CardSaleAnswer,
  CustomGroup,
  LabelGroup,
  LabelGroupForm,
  MemberForm,
  MemberInfo,
  MemberQuery,
  PartnerCompanyMember,
  ProfileQuery,
  WriteOff,
} from './types'

/** The customers. Its state is what one screen hands to another: a record is shared, not copied. */
export const useMemberStore = defineStore('member', {
  state: () => ({
    /** Groups chosen on the member form. */
    cacheGroups: [] as LabelGroup[],
    /** Who buys the card that is being sold. */
    buyCardMember: {} as Partial<MemberInfo>,
    /** The card picked for a sale. */
    cacheChooseCard: null as CardInfo | null,
    /** Picked on the look-up for the screen that opened it, and the card number by which she was found. */
    cacheChooseMember: null as MemberInfo | null,
    cacheNfcNo: null as string | null,
    /** The members of the group under edit. */
    cacheChooseGroup: null as MemberInfo[] | null,
    /** The stored-value card picked for a payment. */
    cacheChooseStoreCard: null as MemberCard | null,
    nfcData: {} as Partial<CardNumbers>,
  }),
  actions: {
    queryMemberByPage: getPage<MemberQuery, MemberInfo>('/api/queryMemberByPage'),
    /** The custom groups, to choose from. */
    queryMemberGroups: getList<{ tenantId: string; shopId: string }, LabelGroup>('/api/labelGroupList'),
    /** One kind of group with the number of members in each. */
    queryMemberGroup: getPage<
      { tab: 'card' | 'level' | 'lable'; shopId?: string },
      CardGroup | TenantLevel | CustomGroup
    >('/api/queryMemberGroups'),
    /** All members of a group; page and size go empty. */
    labelMembers: getList<{ labelId: string; page: ''; size: '' }, MemberInfo>('/api/labelMembers'),
    saveLabelGroup: post<LabelGroupForm, LabelGroup>('/api/saveLabelGroup'),
    deleteLabelGroup: postId('/api/deleteLabelGroup/'),
    addMember: post<MemberForm>('/api/addMember'),
    getMemberInfo: get<ProfileQuery, MemberInfo>('/api/queryMemberById'),
    editMemberInfo: post<MemberInfo & { label?: string[] }>('/api/editMember'),
    applyCard: post<CardSale, CardSaleAnswer>('/api/applyCard'),
    writeOffCard: post<WriteOff>('/api/writeOffCard'),
    /** Asks a member, over the socket, to let the shop use her alliance points. */
    scanCodeRequestAuth: get<{ code: string; socketId: string }, MemberInfo>('/api/scanCodeRequestAuth'),
    /** Succeeds also when the code is nobody's: then it answers the reason. */
    checkMemberCode: post<{ code: string }, { memberId?: string; ERROR_MEMSSAGE?: string }>('/api/checkMemberCode'),
    /** Mails the roster. */
    exportMember: getEnvelope<MemberQuery & { email: string }>('/api/export/members'),
    queryCcMemberList: getPage<{ mobileNo: string }, PartnerCompanyMember>('/api/queryCcMemberList'),
    queryCcMemberInfo: get<{ dodeMemberId: string }, MemberInfo>('/api/queryCcMemberInfo'),

    /** Whoever was found in the points alliance is replaced by the member that she is here. */
    async resolveMember(row: MemberInfo | PartnerCompanyMember) {
      if (!row.dodeMemberId) return row as MemberInfo
      const member = await this.queryCcMemberInfo({ dodeMemberId: row.dodeMemberId })
      return { ...member, rudoMemberId: row.memberId }
    },

    setCacheGroups(groups: LabelGroup[]) {
      this.cacheGroups = groups
    },
    setBuyCardMember(member: Partial<MemberInfo>) {
      this.buyCardMember = member
    },
    setChooseCard(card: CardInfo | null) {
      this.cacheChooseCard = card
    },
    setChooseMember(member: MemberInfo | null) {
      this.cacheChooseMember = member
    },
    setChooseNfcNo(cardNo: string | null) {
      this.cacheNfcNo = cardNo
    },
    setChooseStoreCard(card: MemberCard | null) {
      this.cacheChooseStoreCard = card
    },
    setChooseGroup(members: MemberInfo[] | null) {
      this.cacheChooseGroup = members
    },
    setNfcData(numbers: Partial<CardNumbers>) {
      this.nfcData = numbers
    },
  },
})
