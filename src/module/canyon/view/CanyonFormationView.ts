import type { Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { HeroPutDownType, HeroPutOnType } from '#component/hero/putOnAndDown';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { mayJoin, ofProfession } from '#module/formation/candidates';
import { HeroModule } from '#module/hero/HeroModule';
import { inOrder } from '#module/hero/heroOrder';
import type { Formation } from '#rules/canyon/team';
import { FIGHTING_GUARDS, GUARDS } from '#rules/canyon/waves';
import { i18n } from '#runtime/i18n';
import { CanyonModule } from '../CanyonModule';
import { CanyonBossComp } from '../items/CanyonBossComp';
import type { CanyonFormationHeroData } from '../items/CanyonFormationHeroItemItem';
import { CanyonTeamComp } from '../items/CanyonTeamComp';
import { nextBoss } from '../nextBoss';
import { inCanyon } from '../teamLevels';

/** Lets the player choose this week's team. After the round has begun, only the places can be changed. */
export class CanyonFormationView extends BasePanel {
  override skinName = 'canyon/prefabs/canyonFormationView';
  private readonly ui = this.parts({
    team: CanyonTeamComp,
    nextBoss: CanyonBossComp,
    bossCard: Node,
    bossWhen: Label,
    bossWave: Label,
    filterTabBar: TabBarComponent,
    heroList: ScrollerListComponent,
    hint: Label,
    btn_go: CommonButtonComponent,
  });
  private isNewRound = false;

  private get places(): Readonly<Record<string, number>> {
    return this.ui.team.getCurFormationState().formation;
  }

  private get formation(): Formation {
    return Object.entries(this.places).map(([uuid, place]) => [place, uuid] as const);
  }

  override initRunData(): void {
    this.isNewRound = CanyonModule.Ins.isNewRound;
    setUpProfessions(this.ui.filterTabBar);
  }

  override updateView(): void {
    const { ui, isNewRound } = this;
    const { formation } = CanyonModule.Ins;
    for (const { node } of [ui.filterTabBar, ui.heroList]) node.active = isNewRound;
    ui.hint.string = i18n(isNewRound ? '开始后，本轮不能换人' : '拖动可以换位置，本轮不能换人');
    ui.team.setData({
      uuid2PosMap: Object.fromEntries(formation.map(([place, uuid]) => [uuid, place])),
      getHeroInfoFunc: (uuid) => inCanyon(this.formation)(uuid),
      tryHeroPutOn: isNewRound ? (wish) => this.putOn(wish) : undefined,
      tryHeroPutDown: (uuid) => this.putDown(uuid),
      onHeroPutOn: () => this.showChoice(),
      onHeroPutDown: () => this.showChoice(),
      onHeroSwap: () => this.showChoice(),
    });
    this.showBoss();
    this.showChoice(true);
  }

  override addEvents(): void {
    const { filterTabBar, btn_go } = this.ui;
    filterTabBar.onItemSelectCallback = () => this.showChoice(true);
    this.onTap(btn_go, this.onGo);
  }

  private putOn(wish: Wish): void {
    if (!mayJoin(wish, this.places)) return;
    this.ui.team.confirmPutOn({ uuid: wish.uuid, type: HeroPutOnType.Normal });
  }

  private putDown(uuid: string): void {
    if (this.isNewRound) this.ui.team.confirmPutDown({ uuid, type: HeroPutDownType.Normal });
    else PopMgr.Ins.show(i18n('拖动可以换位置，本轮不能换人'));
  }

  private showBoss(): void {
    const { ui } = this;
    const { wave } = CanyonModule.Ins;
    const boss = nextBoss(wave);
    ui.bossCard.active = boss !== undefined;
    ui.nextBoss.showFrom(wave);
    if (!boss) return;
    ui.bossWhen.string = boss.wave > wave ? i18n('${0}波后', boss.wave - wave) : i18n('BOSS来了');
    ui.bossWave.string = i18n('第${0}波', boss.wave);
  }

  /** Updates the list of heroes and the button. `isNew` scrolls the list to its first row. */
  private showChoice(isNew = false): void {
    const { places, isNewRound } = this;
    const { filterTabBar, heroList, team, btn_go } = this.ui;
    btn_go.string = isNewRound
      ? i18n('开始守卫 (${0}/${1})', Object.keys(places).length, GUARDS)
      : i18n('保 存');
    if (!isNewRound) return;
    const guard = inCanyon(this.formation);
    const rows = ofProfession(inOrder(HeroModule.Ins.heroList), professionOf(filterTabBar)).map(
      (hero): CanyonFormationHeroData => {
        const { uuid } = hero;
        return {
          hero,
          formationPos: places[uuid],
          level: guard(uuid)?.level,
          onSelect: (entry) => team.operateHero(entry),
        };
      },
    );
    heroList.setData(rows, { keepPlace: !isNew });
  }

  private onGo(): void {
    const { formation, isNewRound } = this;
    if (!formation.some(([place]) => place <= FIGHTING_GUARDS)) {
      PopMgr.Ins.show(i18n('至少要有一位英雄上场'));
      return;
    }
    CanyonModule.Ins.arrange(formation, () => {
      const isFighting = CanyonModule.Ins.isBusy;
      // If a wave has ended meanwhile, this begins the next one, with the new places.
      this.close();
      if (isNewRound) CanyonModule.Ins.guard();
      else if (isFighting) PopMgr.Ins.show(i18n('已保存，下一波生效'));
    });
  }
}
