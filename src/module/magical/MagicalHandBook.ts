import { MagicalLO } from '#config/table/magicals';
import type { MagicalHistoryInfo_Magical_S2C, MagicalPointList_Magical_S2C } from '#proxy/proto/MagicalProto';
import { MagicalType } from '#proxy/proto/MagicalProto';

type History = Pick<MagicalHistoryInfo_Magical_S2C, 'code' | 'num'>;
type Points = Iterable<readonly [code: number | string, MagicalPointList_Magical_S2C]>;

/** Returned in place of the next star once the points of all reached stars are claimed. */
export const ALL_CLAIMED = 10000;

/** The artifacts that the player has ever had, the most stars of each, and the handbook points claimed for them. */
export class MagicalHandBook {
  /** Claimed stars by artifact code; undefined until the server has sent them. */
  handbookList: Map<number, MagicalPointList_Magical_S2C> | undefined;
  private readonly history = new Map<number, History>();

  clear(): void {
    this.handbookList = undefined;
    this.history.clear();
  }

  setPoints(points: Points | undefined): void {
    this.handbookList = new Map([...(points ?? [])].map(([code, list]) => [Number(code), list]));
  }

  /** Keeps the highest number of stars of each artifact. */
  addHistory(list: Iterable<History> | undefined): void {
    for (const info of list ?? []) {
      const known = this.history.get(info.code);
      if (!known || info.num > known.num) this.history.set(info.code, info);
    }
  }

  historyOf(code: number): History | undefined {
    return this.history.get(code);
  }

  hasClaimed(code: number): MagicalPointList_Magical_S2C | undefined {
    return this.handbookList?.get(code);
  }

  /** The lowest star whose point isn't claimed yet (or `ALL_CLAIMED`), and the highest star reached. */
  nextPoint(code: number): [next: number, reached: number] {
    const claimed = this.hasClaimed(code);
    if (!claimed) return [0, -1];
    const reached = this.history.get(code)?.num ?? 0;
    const points = new Set([...claimed.pointList]);
    for (let point = 0; point <= reached; point++) if (!points.has(point)) return [point, reached];
    return [ALL_CLAIMED, reached];
  }

  hasPoint(code: number): boolean {
    return this.nextPoint(code)[0] !== ALL_CLAIMED;
  }

  get hasAnyPoint(): boolean {
    if (!this.handbookList) return false;
    const isNormal = (code: number) => MagicalLO.get(code)?.type === MagicalType.Normal;
    return [...this.history.keys()].some((code) => isNormal(code) && this.hasPoint(code));
  }
}
