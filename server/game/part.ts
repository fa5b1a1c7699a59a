import type { Role } from '../accounts/Account';

/**
 * What a module keeps of each role, with its start values:
 * `const bag = part('Bag', () => ({ items: {} as Record<number, number> }));` then `bag(player).items`.
 * It is plain data, saved by itself. A member that an old file lacks gets its start value, and `update` brings what else
 * an old file holds into today's form.
 */
export function part<T extends object>(
  name: string,
  start: (role: Role) => T,
  update?: (saved: T) => void,
): (owner: { role: Role }) => T {
  const complete = new WeakSet<object>();
  return ({ role }) => {
    const saved = role.parts[name] as T | undefined;
    if (saved && complete.has(saved)) return saved;
    const values = { ...start(role), ...saved };
    if (saved) update?.(values);
    complete.add(values);
    role.parts[name] = values;
    return values;
  };
}
