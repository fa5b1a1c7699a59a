import { type Ending, told } from '#module/hero/heroRequests';
import { SummonerProxyCallEnum } from '#proxy/proto/SummonerProto';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import { SummonerModule } from './SummonerModule';

/** What the summoner's screens ask the server for. His store hears the answers. */
export const summonerRequests = {
  levelUp(num: number, end: Ending): void {
    SummonerProxy.Ins.UpGradeSummonerRequest({ num }, told(end));
  },
  sectionUp(end: Ending): void {
    SummonerProxy.Ins.UpSectionSummonerRequest(told(end));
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
    SummonerProxy.Ins.ChangeDestinyFormationRequest({ formation: Object.fromEntries(slots) }, []);
  },
  /** The store tells of it with the level. */
  activateDestiny(level: number): void {
    SummonerProxy.Ins.ActivateDestinyRequest([{ source: SummonerProxyCallEnum.ActivateDestinyAnim }, level]);
  },
};
