import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { BagModule } from '#module/bag/BagModule';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { ReplacementProxy } from '#proxy/proxy/ReplacementProxy';
import { HeroModule } from './HeroModule';

const doubt = (failure: RequestFailure) => BagModule.Ins.doubt(failure);

/** By hero: until one has risen, all his pages show the old prices. */
const growth = new RequestGate((failure, uuid) => {
  doubt(failure);
  if (failure.reason === 'timeout') HeroModule.Ins.getLastestHeroInfo([String(uuid)]);
});
const points = new RequestGate(doubt);
const scores = new RequestGate(doubt);
const chips = new RequestGate(doubt);

/** What the hero screens ask the server for. The hero store hears the answers. */
export const heroRequests = {
  /** Whether a hero is about to rise: the server has been asked, and hasn't answered yet. */
  isRising: (uuid: string): boolean => growth.isAsking(uuid),
  /** Whether chips are being made into a hero or into others. */
  get isTradingChips(): boolean {
    return chips.isBusy;
  },
  levelUp(uuid: string, num: number, end?: Ending): void {
    growth.ask((args) => HeroProxy.Ins.HeroUpGradeRequest({ uuid, num }, args), end, uuid);
  },
  sectionUp(uuid: string, end?: Ending): void {
    growth.ask((args) => HeroProxy.Ins.HeroUpSectionRequest({ uuid }, args), end, uuid);
  },
  starUp(uuid: string, end?: Ending): void {
    growth.ask((args) => HeroProxy.Ins.HeroUpStarRequest({ uuid }, args), end, uuid);
  },
  awake(uuid: string, end?: Ending): void {
    growth.ask((args) => HeroProxy.Ins.AwakeHeroRequest({ uuid }, args), end, uuid);
  },
  /** The star point of a form in the handbook. */
  claimPoint(code: number, end?: Ending): void {
    points.ask((args) => HeroProxy.Ins.GetHeroStarHandBookPointRequest({ code }, args), end, code);
  },
  /** The reward of a star score. */
  claimScore(id: number, end?: Ending): void {
    scores.ask((args) => HeroProxy.Ins.GetHeroStarHandBookRewardRequest({ id }, args), end);
  },
  /** Makes a hero of his chips. The screen that asks greets him. */
  compound(code: number, end?: Ending): void {
    const how = { blockShowReward: true };
    chips.ask((args) => BagProxy.Ins.CompoundRequest({ code, num: 1 }, [how, ...args]), end);
  },
  /** Makes red chips of those that a hero doesn't need any more. */
  exchangeChips(code: number, num: number, end?: Ending): void {
    chips.ask((args) => ReplacementProxy.Ins.HeroRecycleRequest({ code, num }, args), end);
  },
};
