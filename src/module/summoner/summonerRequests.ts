import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { type Ending, paid } from '#module/hero/heroRequests';
import { SummonerProxyCallEnum } from '#proxy/proto/SummonerProto';
import { SummonerDermaProxy } from '#proxy/proxy/SummonerDermaProxy';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import { SummonerModule } from './SummonerModule';
import { SummonerSkinModule } from './SummonerSkinModule';

/** After a lost answer the server tells anew how the summoner stands. */
const askForSummoner = ({ reason }: RequestFailure) => {
  if (reason === 'timeout') SummonerProxy.Ins.GetSummonerInfoRequest([]);
};
const askForTitles = ({ reason }: RequestFailure) => {
  if (reason === 'timeout') SummonerProxy.Ins.GetTitleInfoRequest([]);
};
const askForSkins = (failure: RequestFailure) => SummonerSkinModule.Ins.doubt(failure);

/** By then the stores hold what the request has changed. */
const told = (end: Ending, recover: (failure: RequestFailure) => void): RequestWaiter[] => [
  new RequestWaiter(undefined, recover),
  ...paid(end),
];

/** One after the other: a second press must neither pay twice nor undo the first. */
let isBusy = false;

function once(end: Ending, send: (end: Ending) => void): void {
  if (isBusy) {
    end(false);
    return;
  }
  isBusy = true;
  send((isDone) => {
    isBusy = false;
    end(isDone);
  });
}

/** What the summoner's screens ask the server for. His stores hear the answers. */
export const summonerRequests = {
  levelUp(num: number, end: Ending): void {
    once(end, (end) => SummonerProxy.Ins.UpGradeSummonerRequest({ num }, told(end, askForSummoner)));
  },
  sectionUp(end: Ending): void {
    SummonerProxy.Ins.UpSectionSummonerRequest(told(end, askForSummoner));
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
    // The next change begins with what this one has brought.
    once(
      () => {},
      (end) => {
        const lost = (failure: RequestFailure) => {
          askForSummoner(failure);
          end(false);
        };
        const waiter = new RequestWaiter(() => end(true), lost);
        SummonerProxy.Ins.ChangeDestinyFormationRequest({ formation }, [waiter]);
      },
    );
  },
  /** The store tells of it with the level. */
  activateDestiny(level: number, done: Ending = () => {}): void {
    const asked = { source: SummonerProxyCallEnum.ActivateDestinyAnim };
    once(done, (end) =>
      SummonerProxy.Ins.ActivateDestinyRequest([asked, level, ...told(end, askForSummoner)]),
    );
  },
  activateSkin(id: number, done: Ending): void {
    once(done, (end) => SummonerDermaProxy.Ins.ActivateSummonerDermaRequest({ id }, told(end, askForSkins)));
  },
  putOnSkin(uuid: string, done: Ending): void {
    const recover = (failure: RequestFailure) => {
      askForSummoner(failure);
      askForSkins(failure);
    };
    once(done, (end) => SummonerDermaProxy.Ins.PutOnSummonerDermaRequest({ uuid }, told(end, recover)));
  },
  /** The point of a skin in the handbook. */
  claimSkinPoint(id: number, done: Ending): void {
    once(done, (end) =>
      SummonerDermaProxy.Ins.ActivateSummonerDermaHandbookRequest({ id }, [id, ...told(end, askForSkins)]),
    );
  },
  activateTitle(id: number, done: Ending): void {
    once(done, (end) => SummonerProxy.Ins.ActivateTitleRequest({ id }, told(end, askForTitles)));
  },
  putOnTitle(id: number, done: Ending): void {
    once(done, (end) => SummonerProxy.Ins.PutOnTitleRequest({ id }, told(end, askForTitles)));
  },
};
