import { fightNews } from '#component/effect/fightNews';
import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { i18n } from '#runtime/i18n';
import { TeamFormationModule } from './TeamFormationModule';

/** Shows a message when a new hero has automatically taken a member's place in the main team. */
export class Successions {
  /** Uuid of the last hero at each place of the team. */
  private readonly lastAt = new Map<number, string>();
  private readonly knownHeroes = new Set<string>();

  /** Call after each change of the team. Only new heroes cause a message, not the player's own changes. */
  readonly onTeamChange = (): void => {
    for (const { uuid, pos, code } of HeroModule.Ins.teamHeroes) {
      const before = HeroModule.Ins.getHero(this.lastAt.get(pos) ?? '');
      this.lastAt.set(pos, uuid);
      if (this.knownHeroes.has(uuid) || !before || before.uuid === uuid || before.pos) continue;
      // If the member guarded a can, the new hero does so now.
      TeamFormationModule.Ins.onUpdateData();
      const [heir, hero] = [code, before.code].map((each) => HeroModule.Ins.getHeroNameFromCode(each));
      // Several heroes of one draw may take a place. A message at the time of the draw would reveal them too early.
      fightNews.explain(() => PopMgr.Ins.addMidMsg(i18n('${0}接替${1}上阵', heir, hero)));
    }
  };

  /** Call after each change of the heroes, but after `onTeamChange`, which must recognise new heroes. */
  readonly onHeroes = (): void => {
    for (const { uuid } of HeroModule.Ins.heroList) this.knownHeroes.add(uuid);
  };

  clear(): void {
    this.lastAt.clear();
    this.knownHeroes.clear();
  }
}
