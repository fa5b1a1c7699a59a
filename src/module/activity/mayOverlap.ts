/**
 * Whether two requests of one activity may concern the same thing, by their arguments: the later one could be refused, or
 * show an old price. An argument that is 0 or missing stands for all things: `{ id: 0 }` includes `{ id: 3 }`, but
 * `{ id: 4 }` doesn't.
 */
export function mayOverlap(one: object, other: object): boolean {
  const others = other as Readonly<Record<string, unknown>>;
  return Object.entries(one).every(([name, value]) => {
    return !value || !others[name] || value === others[name];
  });
}
