/** One service counts its shops, another names them, and a route's query makes text of both. Nothing is no shop. */
export const isSameShop = (a: { id?: string }, b: { id?: string }) => !!a.id && String(a.id) === String(b.id)
