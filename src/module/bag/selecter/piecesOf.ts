import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';

/** As their records name them; some come as wide numbers. */
interface PieceRecord {
  readonly uuid: string;
  readonly code: unknown;
  readonly num: unknown;
}

/** Things that are kept one by one, as the bag lists them. What the tables don't know is left out. */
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

/** The hero who has it on; empty: it lies ready. */
export const wearerOf = (thing: BaseEntityDataLoader): string =>
  (thing as { originData?: { heroUuid?: string } }).originData?.heroUuid ?? '';
