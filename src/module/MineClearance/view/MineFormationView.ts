import { HeroFormationChangePosItemComp, type Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroPutDownType, HeroPutOnType } from '#component/hero/putOnAndDown';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { showDot } from '#framework/service/notice/showDot';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { CanyonFormationHeroData } from '#module/canyon/items/CanyonFormationHeroItemItem';
import { openRules } from '#module/common/openRules';
import { mayJoin } from '#module/formation/candidates';
import { HeroModule } from '#module/hero/HeroModule';
import { inOrder } from '#module/hero/heroOrder';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C as Hero } from '#proxy/proto/GameDefProto';
import { lendersOf, maxMazeHeroes } from '#rules/maze/team';
import { i18n } from '#runtime/i18n';
import { TipsView } from '../views';

/** Choice of the heroes for the maze. At first it shows the main team. */
export class MineFormationView extends BasePanel {
  override skinName = 'MineClearance/prefabs/mineFormationView';
  private readonly ui = this.parts({
    team: HeroFormationChangePosItemComp,
    heroList: ScrollerListComponent,
    btn_go: CommonButtonComponent,
    btn_help: GameButton,
  });

  private get places(): Readonly<Record<string, number>> {
    return this.ui.team.getCurFormationState().formation;
  }

  override updateView(): void {
    const { team } = this.ui;
    const { Normal } = HeroPutDownType;
    team.setData({
      uuid2PosMap: HeroModule.Ins.getUuid2BattlePosMap(),
      getHeroInfoFunc: (uuid) => this.inMaze(uuid),
      tryHeroPutOn: (wish) => this.putOn(wish),
      tryHeroPutDown: (uuid) => team.confirmPutDown({ uuid, type: Normal }),
      onHeroPutOn: () => this.showChoice(),
      onHeroPutDown: () => this.showChoice(),
    });
    this.showChoice(true);
  }

  override addEvents(): void {
    const { btn_go, btn_help } = this.ui;
    this.onTap(btn_go, this.onGo);
    this.onTap(btn_help, () => openRules(Feature.AbyssMaze));
    showDot(this, NoticeType.AbyssMaze, btn_go.node);
  }

  private putOn(wish: Wish): void {
    const isFull = Object.keys(this.places).length >= maxMazeHeroes();
    if (isFull && !wish.pos) PopMgr.Ins.show(i18n('上阵位置已满'));
    else if (mayJoin(wish, this.places)) {
      this.ui.team.confirmPutOn({ uuid: wish.uuid, type: HeroPutOnType.Normal });
    }
  }

  /** For each chosen hero, the one whose level it has in the maze. */
  private get lenders(): ReadonlyMap<Hero, Hero> {
    const { heroList } = HeroModule.Ins;
    return lendersOf(
      heroList.filter(({ uuid }) => uuid in this.places),
      heroList,
    );
  }

  private inMaze(uuid: string) {
    const hero = HeroModule.Ins.getHero(uuid);
    const { level, sectionLevel } = (hero && this.lenders.get(hero)) ?? hero ?? {};
    return hero && { ...hero, level, sectionLevel };
  }

  /** `isNew`: moves the list back to its first row. */
  private showChoice(isNew = false): void {
    const { heroList, btn_go, team } = this.ui;
    const { places, lenders } = this;
    const candidates = inOrder(HeroModule.Ins.heroList).map((hero): CanyonFormationHeroData => {
      return {
        hero,
        formationPos: places[hero.uuid],
        level: (lenders.get(hero) ?? hero).level,
        onSelect: (entry) => team.operateHero(entry),
      };
    });
    heroList.setData(candidates, { keepPlace: !isNew });
    btn_go.string = i18n('出 发 (${0}/${1})', Object.keys(places).length, maxMazeHeroes());
  }

  private onGo(): void {
    const formation = Object.fromEntries(Object.entries(this.places).map(([uuid, pos]) => [pos, uuid]));
    if (Object.keys(formation).length) UIMgr.Ins.open(TipsView, UILayerType.View, formation);
    else PopMgr.Ins.show(i18n('至少要有一位英雄'));
  }
}
