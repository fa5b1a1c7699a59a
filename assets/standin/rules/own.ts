/** Looks up a name from outside. Members that every object inherits, such as `constructor`, don't count. */
export function own<T>(table: Readonly<Record<string, T>>, name: string): T | undefined {
  return Object.hasOwn(table, name) ? table[name] : undefined;
}
