import type { SavedFile } from '../../storage/SavedFiles';
import type { Realm } from '../people/Person';
import type { World } from '../World';

interface Shared {
  readonly value: object;
  readonly file: SavedFile;
}

const filesOf = new WeakMap<World, Map<string, Shared>>();

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Defines saved state that belongs to no single account, with its initial values:
 * `const bonds = shared('Friend', () => ({ all: [] as Bond[] }));` then `bonds(player).all`.
 * Each game server has a separate state; `everywhere(world)` is one shared by all servers. It must be plain
 * data, and is saved together with accounts changed at the same moment. Call the function again after an `await`.
 * `update` converts old data when the state is opened.
 */
export function shared<T extends object>(
  name: string,
  start: () => T,
  update?: (saved: T, world: World) => void,
): (realm: Realm) => T {
  return ({ world, server }) => {
    const files = filesOf.get(world) ?? new Map<string, Shared>();
    filesOf.set(world, files);
    const path = `world/${server ?? 'all'}/${name}.json`;
    const state = files.get(path) ?? open(world, path, start, update);
    files.set(path, state);
    state.file.touch();
    return state.value as T;
  };
}

function open<T extends object>(
  world: World,
  path: string,
  start: () => T,
  update?: (saved: T, world: World) => void,
): Shared {
  const { files } = world.accounts;
  const saved = files.read(path, isRecord);
  const value = { ...start(), ...saved };
  update?.(value, world);
  return { value, file: files.keep(path, value, false) };
}
