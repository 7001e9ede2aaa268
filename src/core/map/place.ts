/** A place as the map picker leaves it for its opener, in session storage under "GetPositioning". */
export interface Positioning {
  latlng: { lat: number; lng: number }
  provinceCode: string
  provinceName: string
  cityCode: string
  cityName: string
  areaCode: string
  areaName: string
  name: string
  /** The name once more. */
  poiname: string
  poiaddress: string
}

/** What a shop and the enterprise keep of a place. */
export const placeFields = ({ poiname, poiaddress, latlng }: Positioning) => ({
  address: poiname,
  addressDetail: poiaddress,
  longitude: latlng.lng.toFixed(7),
  latitude: latlng.lat.toFixed(7),
})
