import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';

/** Common part of the records; numbers can be 64 bits wide. */
interface PieceRecord {
  readonly uuid: string;
  readonly code: unknown;
  readonly num: unknown;
}

/** Loaders of things that have their own records. Things without a table row are left out. */
export function piecesOf<Thing extends BaseEntityDataLoader>(
  type: number,
  pieces: Iterable<PieceRecord> = [],
): Thing[] {
  return [...pieces].flatMap((originData) => {
    const { uuid, code, num } = originData;
    const thing = { type, uuid, code: Number(code), num: Number(num), originData };
    const loader = EntityDataLoader.Ins.getDataLoader(thing);
    return loader ? [loader as Thing] : [];
  });
}

/** Uuid of the hero who wears the thing; empty: none. */
export const wearerOf = (thing: BaseEntityDataLoader): string =>
  (thing as { originData?: { heroUuid?: string } }).originData?.heroUuid ?? '';
