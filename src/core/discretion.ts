/** An address up to its query, also in the middle of a sentence or behind the route mark. */
const QUERY = /(\/[^\s"'?]*)\?[^\s"']*/g

/**
 * A report without the queries of its addresses: screens hand members and phone numbers over in them. The path, which
 * says where something went wrong, stays.
 */
export function withoutQueries<Report>(report: Report): Report
export function withoutQueries(report: unknown): unknown {
  if (typeof report === 'string') return report.replace(QUERY, '$1')
  if (Array.isArray(report)) return report.map(one => withoutQueries(one))
  if (!report || Object.getPrototypeOf(report) !== Object.prototype) return report
  const fields = Object.entries(report).filter(([name]) => !name.includes('query'))
  return Object.fromEntries(fields.map(([name, value]) => [name, withoutQueries(value)]))
}
