import type { Role } from '../accounts/Account';

/** The owner of saved data: a player, online or not, or a neighbour. */
export interface Owner {
  /** Saved data. Only the player's own requests change it. */
  readonly role: Role;
}

/**
 * Defines a module's saved state for each role, with its initial values:
 * `const bag = part('Bag', () => ({ items: {} as Record<number, number> }));` then `bag(player).items`.
 * It must be plain data, and is saved automatically. Members missing from an old file get their initial values;
 * `update` converts other old data.
 */
export function part<T extends object>(
  name: string,
  start: (role: Role) => T,
  update?: (saved: T) => void,
): (owner: Owner) => T {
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
