/** A post (岗位): a named set of rights, of the enterprise or of one shop. The endpoints call it a station. */
export interface StationInfo {
  id: string
  roleName: string
  /** Absent or empty in a post of the enterprise. */
  shopId?: string
  shopName?: string
  /** The rights' names in one text. */
  authName?: string
}

export interface AuthTreeItem {
  id: string
  authName: string
  description: string
  children?: AuthTreeItem[]
}

export interface StationForm {
  /** Only when an existing post is changed. */
  roleId?: string
  shopId?: string
  roleName: string
  /** Right ids; left out, the post keeps the rights it has. */
  auth?: string[]
}
