/** Every way to take one of each list; the first list varies slowest. */
export const combinations = <Value>(lists: Value[][]) =>
  lists.reduce<Value[][]>((made, list) => made.flatMap(taken => list.map(value => [...taken, value])), [[]])
