import { fightNews } from '#component/effect/fightNews';
import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { i18n } from '#runtime/i18n';

/** Tells when a hero who has just come takes a member's place in the main team by himself. */
export class Successions {
  /** The hero who stood last at each place of the team. */
  private readonly lastAt = new Map<number, string>();
  private readonly known = new Set<string>();

  /** To be called when the team has changed. The player has seen what he has changed himself. */
  readonly onTeamChange = (): void => {
    for (const { uuid, pos, code } of HeroModule.Ins.teamHeroes) {
      const before = HeroModule.Ins.getHero(this.lastAt.get(pos) ?? '');
      this.lastAt.set(pos, uuid);
      if (this.known.has(uuid) || !before || before.uuid === uuid || before.pos) continue;
      const [heir, hero] = [code, before.code].map((each) => HeroModule.Ins.getHeroNameFromCode(each));
      // Several heroes of one draw may take a place. A message at the time of the draw would reveal them too early.
      fightNews.explain(() => PopMgr.Ins.addMidMsg(i18n('${0}接替${1}上阵', heir, hero)));
    }
  };

  /** To be called after each change of the heroes, and after that of the team. */
  readonly onHeroes = (): void => {
    for (const { uuid } of HeroModule.Ins.heroList) this.known.add(uuid);
  };

  clear(): void {
    this.lastAt.clear();
    this.known.clear();
  }
}
