import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { HeroProxy } from '#proxy/proxy/HeroProxy';

export type Ending = (isDone: boolean) => void;

/** Tells the end of a request, however it ends. By then the store holds what it has changed. */
export const told = (end: Ending): RequestWaiter[] => [
  new RequestWaiter(
    () => end(true),
    () => end(false),
  ),
];

/** What the hero screens ask the server for. The hero store hears the answers. */
export const heroRequests = {
  levelUp(uuid: string, num: number, end: Ending): void {
    HeroProxy.Ins.HeroUpGradeRequest({ uuid, num }, told(end));
  },
  sectionUp(uuid: string, end: Ending): void {
    HeroProxy.Ins.HeroUpSectionRequest({ uuid }, told(end));
  },
  starUp(uuid: string, end: Ending): void {
    HeroProxy.Ins.HeroUpStarRequest({ uuid }, told(end));
  },
  awake(uuid: string, end: Ending): void {
    HeroProxy.Ins.AwakeHeroRequest({ uuid }, told(end));
  },
  /** The star point of a form in the handbook. */
  claimPoint(code: number, end: Ending): void {
    HeroProxy.Ins.GetHeroStarHandBookPointRequest({ code }, told(end));
  },
  /** The reward of a star score. */
  claimScore(id: number, end: Ending): void {
    HeroProxy.Ins.GetHeroStarHandBookRewardRequest({ id }, told(end));
  },
};
