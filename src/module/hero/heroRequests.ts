import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { UIMgr } from '#framework/view/UIMgr';
import { askForGains } from '#module/net/lateGains';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { ReplacementProxy } from '#proxy/proxy/ReplacementProxy';
import { HeroBagView } from './views';

/** One upgrade per hero at a time, as the hero's pages show the old prices until the answer. */
const upgradeGate = new RequestGate();
const pointGate = new RequestGate();
const scoreGate = new RequestGate();
const chipGate = new RequestGate();
const tradeChips = (send: (args: unknown[]) => void, end?: Ending): void => askForGains(chipGate, send, end);

/** Requests of the hero screens. The hero store handles the answers. */
export const heroRequests = {
  /** For upgrades, by the uuids of the heroes. */
  upgradeGate,
  /** For exchanges of chips, for a hero or for other chips. */
  chipGate,
  levelUp(uuid: string, num: number, end?: Ending): void {
    upgradeGate.ask((args) => HeroProxy.Ins.HeroUpGradeRequest({ uuid, num }, args), end, uuid);
  },
  sectionUp(uuid: string, end?: Ending): void {
    upgradeGate.ask((args) => HeroProxy.Ins.HeroUpSectionRequest({ uuid }, args), end, uuid);
  },
  starUp(uuid: string, end?: Ending): void {
    upgradeGate.ask((args) => HeroProxy.Ins.HeroUpStarRequest({ uuid }, args), end, uuid);
  },
  awake(uuid: string, end?: Ending): void {
    upgradeGate.ask((args) => HeroProxy.Ins.AwakeHeroRequest({ uuid }, args), end, uuid);
  },
  /** Claims the star point of a hero in the handbook. */
  claimPoint(code: number, end?: Ending): void {
    pointGate.ask((args) => HeroProxy.Ins.GetHeroStarHandBookPointRequest({ code }, args), end, code);
  },
  /** Claims the reward of a star score. */
  claimScore(id: number, end?: Ending): void {
    askForGains(scoreGate, (args) => HeroProxy.Ins.GetHeroStarHandBookRewardRequest({ id }, args), end);
  },
  /** Turns chips into a hero. The hero bag, if still open by then, presents the hero instead of the reward screen. */
  compound(code: number, end?: Ending): void {
    const how = {
      get blockShowReward() {
        return UIMgr.Ins.isOpen(HeroBagView);
      },
    };
    tradeChips((args) => BagProxy.Ins.CompoundRequest({ code, num: 1 }, [how, ...args]), end);
  },
  /** Exchanges chips that their hero no longer needs for red ones. */
  exchangeChips(code: number, num: number, end?: Ending): void {
    tradeChips((args) => ReplacementProxy.Ins.HeroRecycleRequest({ code, num }, args), end);
  },
};
