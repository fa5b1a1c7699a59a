import type { SavedFile } from '../../storage/SavedFiles';
import type { Realm } from '../people/Person';
import type { World } from '../World';

interface Kept {
  readonly value: object;
  readonly file: SavedFile;
}

const all = new WeakMap<World, Map<string, Kept>>();

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * What is between people, and belongs to no account, with its start values:
 * `const bonds = shared('Friend', () => ({ all: [] as Bond[] }));` then `bonds(player).all`.
 * Each game server has its own, and `{ world, server: undefined }` is what all servers share. It is plain data, saved by
 * itself, together with the accounts that change at the same moment: so ask for it anew after an `await`.
 */
export function shared<T extends object>(name: string, start: () => T): (realm: Realm) => T {
  return ({ world, server }) => {
    const files = all.get(world) ?? new Map<string, Kept>();
    all.set(world, files);
    const path = `world/${server ?? 'all'}/${name}.json`;
    const kept = files.get(path) ?? open(world, path, start);
    files.set(path, kept);
    kept.file.touch();
    return kept.value as T;
  };
}

function open(world: World, path: string, start: () => object): Kept {
  const { files } = world.accounts;
  const saved = files.read(path, isRecord);
  const value = { ...start(), ...saved };
  return { value, file: files.keep(path, value, false) };
}
