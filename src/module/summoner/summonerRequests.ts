import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { SummonerProxyCallEnum } from '#proxy/proto/SummonerProto';
import { SummonerDermaProxy } from '#proxy/proxy/SummonerDermaProxy';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import { SummonerModule } from './SummonerModule';

const growthGate = new RequestGate();
const destinyGate = new RequestGate();
/** One request at a time, as each change of the slots starts from the last one's result. */
const arrangement = new RequestGate();
const skinGate = new RequestGate();
const points = new RequestGate();
const titleGate = new RequestGate();

/** Requests of the summoner's screens. The summoner's stores handle the replies. */
export const summonerRequests = {
  /** For levels and sections. */
  growthGate,
  /** For pages of the destiny book. */
  destinyGate,
  skinGate,
  titleGate,
  levelUp(num: number, end?: Ending): void {
    growthGate.ask((args) => SummonerProxy.Ins.UpGradeSummonerRequest({ num }, args), end);
  },
  sectionUp(end?: Ending): void {
    growthGate.ask((args) => SummonerProxy.Ins.UpSectionSummonerRequest(args), end);
  },
  /** Swaps the skills of two slots. */
  exchangeSkills(slotA: number, slotB: number): void {
    const slots = new Map(SummonerModule.Ins.destinySlot);
    const [pageA, pageB] = [slots.get(slotA), slots.get(slotB)];
    if (!pageA && !pageB) return;
    for (const [slot, level] of [
      [slotA, pageB],
      [slotB, pageA],
    ] as const) {
      if (level) slots.set(slot, level);
      else slots.delete(slot);
    }
    summonerRequests.arrangeSkills(slots);
  },
  /** Sets the battle skills: for each slot the page of the destiny book that teaches its skill. */
  arrangeSkills(slots: ReadonlyMap<number, number>): void {
    const formation = Object.fromEntries(slots);
    arrangement.ask((args) => SummonerProxy.Ins.ChangeDestinyFormationRequest({ formation }, args));
  },
  /** Learns a page of the destiny book. The store dispatches `ActivateDestinyRResponse` with the page's level. */
  activateDestiny(level: number, end?: Ending): void {
    const asked = { source: SummonerProxyCallEnum.ActivateDestinyAnim };
    destinyGate.ask((args) => SummonerProxy.Ins.ActivateDestinyRequest([asked, level, ...args]), end);
  },
  activateSkin(id: number, end?: Ending): void {
    skinGate.ask((args) => SummonerDermaProxy.Ins.ActivateSummonerDermaRequest({ id }, args), end);
  },
  putOnSkin(uuid: string, end?: Ending): void {
    skinGate.ask((args) => SummonerDermaProxy.Ins.PutOnSummonerDermaRequest({ uuid }, args), end);
  },
  /** Claims the handbook's points for a skin. */
  claimSkinPoint(id: number, end?: Ending): void {
    const send = (args: unknown[]) =>
      SummonerDermaProxy.Ins.ActivateSummonerDermaHandbookRequest({ id }, [id, ...args]);
    points.ask(send, end, id);
  },
  activateTitle(id: number, end?: Ending): void {
    titleGate.ask((args) => SummonerProxy.Ins.ActivateTitleRequest({ id }, args), end);
  },
  putOnTitle(id: number, end?: Ending): void {
    titleGate.ask((args) => SummonerProxy.Ins.PutOnTitleRequest({ id }, args), end);
  },
};
