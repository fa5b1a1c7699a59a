import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { BagModule } from '#module/bag/BagModule';
import { SummonerProxyCallEnum } from '#proxy/proto/SummonerProto';
import { SummonerDermaProxy } from '#proxy/proxy/SummonerDermaProxy';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import { SummonerModule } from './SummonerModule';
import { SummonerSkinModule } from './SummonerSkinModule';

/** After a lost answer the server tells anew how the summoner stands. */
const askForSummoner = ({ reason }: RequestFailure) => {
  if (reason === 'timeout') SummonerProxy.Ins.GetSummonerInfoRequest([]);
};

const askForAll = (failure: RequestFailure) => {
  askForSummoner(failure);
  BagModule.Ins.doubt(failure);
};

const growth = new RequestGate(askForAll);
const destiny = new RequestGate(askForAll);
/** The next change begins with what this one has brought. */
const arrangement = new RequestGate(askForSummoner);
const skins = new RequestGate((failure) => {
  SummonerSkinModule.Ins.doubt(failure);
  askForAll(failure);
});
const titles = new RequestGate((failure) => {
  if (failure.reason === 'timeout') SummonerProxy.Ins.GetTitleInfoRequest([]);
  BagModule.Ins.doubt(failure);
});

/** What the summoner's screens ask the server for. His stores hear the answers. */
export const summonerRequests = {
  /** Whether the summoner is about to rise: the server has been asked, and hasn't answered yet. */
  get isRising(): boolean {
    return growth.isBusy;
  },
  /** The same for the next page of the destiny book. */
  get isLearning(): boolean {
    return destiny.isBusy;
  },
  levelUp(num: number, end?: Ending): void {
    growth.ask((args) => SummonerProxy.Ins.UpGradeSummonerRequest({ num }, args), end);
  },
  sectionUp(end?: Ending): void {
    growth.ask((args) => SummonerProxy.Ins.UpSectionSummonerRequest(args), end);
  },
  /** Lets the skills of two slots change places. */
  exchangeSkills(one: number, other: number): void {
    const slots = new Map(SummonerModule.Ins.destinySlot);
    const [first, second] = [slots.get(one), slots.get(other)];
    if (!first && !second) return;
    for (const [slot, level] of [
      [one, second],
      [other, first],
    ] as const) {
      if (level) slots.set(slot, level);
      else slots.delete(slot);
    }
    summonerRequests.arrangeSkills(slots);
  },
  /** Slot to the page of the destiny book whose skill it holds. */
  arrangeSkills(slots: ReadonlyMap<number, number>): void {
    const formation = Object.fromEntries(slots);
    arrangement.ask((args) => SummonerProxy.Ins.ChangeDestinyFormationRequest({ formation }, args));
  },
  /** The store tells of it with the level. */
  activateDestiny(level: number, end?: Ending): void {
    const asked = { source: SummonerProxyCallEnum.ActivateDestinyAnim };
    destiny.ask((args) => SummonerProxy.Ins.ActivateDestinyRequest([asked, level, ...args]), end);
  },
  activateSkin(id: number, end?: Ending): void {
    skins.ask((args) => SummonerDermaProxy.Ins.ActivateSummonerDermaRequest({ id }, args), end);
  },
  putOnSkin(uuid: string, end?: Ending): void {
    skins.ask((args) => SummonerDermaProxy.Ins.PutOnSummonerDermaRequest({ uuid }, args), end);
  },
  /** The point of a skin in the handbook. */
  claimSkinPoint(id: number, end?: Ending): void {
    const send = (args: unknown[]) =>
      SummonerDermaProxy.Ins.ActivateSummonerDermaHandbookRequest({ id }, [id, ...args]);
    skins.ask(send, end);
  },
  activateTitle(id: number, end?: Ending): void {
    titles.ask((args) => SummonerProxy.Ins.ActivateTitleRequest({ id }, args), end);
  },
  putOnTitle(id: number, end?: Ending): void {
    titles.ask((args) => SummonerProxy.Ins.PutOnTitleRequest({ id }, args), end);
  },
};
