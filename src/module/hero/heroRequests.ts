import { RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { BagModule } from '#module/bag/BagModule';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { ReplacementProxy } from '#proxy/proxy/ReplacementProxy';
import { HeroModule } from './HeroModule';

export type Ending = (isDone: boolean) => void;

/** Tells the end of a request, however it ends. By then the store holds what it has changed. */
export const told = (end: Ending): RequestWaiter[] => [
  new RequestWaiter(
    () => end(true),
    () => end(false),
  ),
];

/** The same for what is paid: after a lost answer the server tells anew what the player has. */
export const paid = (end: Ending): RequestWaiter[] => [
  new RequestWaiter(
    () => end(true),
    (failure) => {
      BagModule.Ins.doubt(failure);
      if (failure.reason === 'timeout') PlayerInfoProxy.Ins.GetPlayerInfoRequest();
      end(false);
    },
  ),
];

/** The same for what raises a hero. */
const raised = (uuid: string, end: Ending): RequestWaiter[] => [
  ...paid(end),
  new RequestWaiter(undefined, ({ reason }) => {
    if (reason === 'timeout') HeroModule.Ins.getLastestHeroInfo([uuid]);
  }),
];

const points = new RequestGate();
/** Heroes whose levels are on their way. */
const rising = new Set<string>();

/** What the hero screens ask the server for. The hero store hears the answers. */
export const heroRequests = {
  /** Until a hero has risen his screens show the old price, so a second press does nothing. */
  levelUp(uuid: string, num: number, end: Ending): void {
    if (rising.has(uuid)) {
      end(false);
      return;
    }
    rising.add(uuid);
    const risen = (isDone: boolean) => {
      rising.delete(uuid);
      end(isDone);
    };
    HeroProxy.Ins.HeroUpGradeRequest({ uuid, num }, raised(uuid, risen));
  },
  sectionUp(uuid: string, end: Ending): void {
    HeroProxy.Ins.HeroUpSectionRequest({ uuid }, raised(uuid, end));
  },
  starUp(uuid: string, end: Ending): void {
    HeroProxy.Ins.HeroUpStarRequest({ uuid }, raised(uuid, end));
  },
  awake(uuid: string, end: Ending): void {
    HeroProxy.Ins.AwakeHeroRequest({ uuid }, raised(uuid, end));
  },
  /** The star point of a form in the handbook. */
  claimPoint(code: number, end: Ending): void {
    const send = (args: unknown[]) =>
      HeroProxy.Ins.GetHeroStarHandBookPointRequest({ code }, [...args, ...paid(end)]);
    points.ask(send, undefined, code);
  },
  /** The reward of a star score. */
  claimScore(id: number, end: Ending): void {
    HeroProxy.Ins.GetHeroStarHandBookRewardRequest({ id }, paid(end));
  },
  /** Makes a hero of his chips. Whoever asks greets him. */
  compound(code: number, end: Ending): void {
    BagProxy.Ins.CompoundRequest({ code, num: 1 }, [{ blockShowReward: true }, ...paid(end)]);
  },
  /** Makes red chips of those that a hero doesn't need any more. */
  exchangeChips(code: number, num: number, end: Ending): void {
    ReplacementProxy.Ins.HeroRecycleRequest({ code, num }, paid(end));
  },
};
