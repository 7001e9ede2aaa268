/** An address up to its query, also in the middle of a sentence or behind the route mark. An apostrophe may stand in both. */
const QUERY = /(\/[^\s"?]*)\?[^\s"]*/g
/** What the client tells of a tapped element beside its classes. */
const LABEL = /\[(?:aria-label|title|alt)=".*?"\](?=\[| > |$)/g
const PHONE = /\b1[3-9]\d{9}\b/g

const discreetText = (text: string) => text.replace(QUERY, '$1').replace(LABEL, '').replace(PHONE, '***')

/**
 * A report without the queries of its addresses, the labels of what was tapped and phone numbers: all of them may tell
 * who a customer is. The path, which says where something went wrong, stays.
 */
export function discreet<Report>(report: Report): Report
export function discreet(report: unknown): unknown {
  if (typeof report === 'string') return discreetText(report)
  if (Array.isArray(report)) return report.map(one => discreet(one))
  if (!report || Object.getPrototypeOf(report) !== Object.prototype) return report
  const fields = Object.entries(report).filter(([name]) => !name.includes('query'))
  return Object.fromEntries(fields.map(([name, value]) => [name, discreet(value)]))
}

/** What the recorder has seen. It masks texts and fields by itself, but neither links nor the address of the page. */
export function withoutLinks<Recorded>(recorded: Recorded): Recorded {
  if (recorded && typeof recorded === 'object')
    for (const [name, value] of Object.entries(recorded))
      if (name !== 'href') withoutLinks(value)
      else if (typeof value === 'string')
        Object.assign(recorded, { href: value.startsWith('tel:') ? 'tel:' : discreetText(value) })
  return recorded
}
