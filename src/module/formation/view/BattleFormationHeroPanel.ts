import { HeroStage } from '#component/hero/HeroStage';
import { heroPages, HeroQuickTrainSubViewType as Page } from '#component/hero/heroPages';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { HeroLO } from '#config/table/heroes';
import { BaseItemType } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { HeroUtils } from '#module/hero/HeroUtils';
import { loaderOf } from '#module/hero/loaderOf';
import { i18n } from '#runtime/i18n';
import { BattleFormationModule, BattleFormationModuleEventType } from '../BattleFormationModule';

export interface TeamHeroData {
  teamId: number;
  heroUuid: string;
}

const pages = [
  { index: Page.Equip, text: '装备' },
  { index: Page.Rune, text: '符文' },
];

/** The gear of a hero in a numbered team. The arrows lead to the other members. */
export class BattleFormationHeroPanel extends BasePanel<TeamHeroData> {
  override skinName = 'hero/prefabs/heroTrainPanel';
  private readonly ui = this.parts({
    title: Label,
    heroStage: HeroStage,
    btn_left: GameButton,
    btn_right: GameButton,
    tabbar: TabBarComponent,
    subViewContent: ViewStackComponent,
  });
  private params!: TeamHeroData;

  override initRunData(data: TeamHeroData): void {
    const { title, tabbar } = this.ui;
    this.params = data;
    title.string = i18n('穿 戴');
    tabbar.onItemSelectCallback = (page) => this.openPage(page);
    tabbar.setData(pages.filter(({ index }) => heroPages[index]));
    this.drawHero();
    tabbar.setIndex(Page.Equip);
  }

  override addEvents(): void {
    const { btn_left, btn_right } = this.ui;
    this.onTap(btn_left, () => this.step(-1));
    this.onTap(btn_right, () => this.step(1));
    const { BattleFormationInfoUpdate } = BattleFormationModuleEventType;
    this.hear(BattleFormationModule.Ins, BattleFormationInfoUpdate, this.drawHero);
  }

  private get members(): string[] {
    const places = BattleFormationModule.Ins.getUuid2BattlePosMap(this.params.teamId);
    return Object.keys(places).sort((a, b) => places[a] - places[b]);
  }

  private drawHero(): void {
    const { btn_left, btn_right, heroStage } = this.ui;
    const { teamId, heroUuid } = this.params;
    const hero = BattleFormationModule.Ins.getTeamHero(teamId, heroUuid);
    const loader = hero && loaderOf(hero);
    if (!hero || !loader) return;
    const place = this.members.indexOf(heroUuid);
    btn_left.node.active = place > 0;
    btn_right.node.active = place < this.members.length - 1;
    const { starInfo: stars } = loader.getItemRenderData(BaseItemType.Plus) as BaseItemRenderData;
    heroStage.data = {
      model: loader.model,
      name: loader.name + HeroUtils.getHeroNameSuffix(hero),
      quality: HeroLO.get(hero.code)?.quality,
      stars,
      tag: i18n`${teamId}队`,
      power: hero.fightCap,
    };
  }

  private openPage(page: Page): void {
    const { teamId, heroUuid: myHeroUuid } = this.params;
    const view = heroPages[page];
    if (view) this.ui.subViewContent.open(view, { myHeroUuid, teamId } as never);
  }

  private step(direction: 1 | -1): void {
    const { members, params, ui } = this;
    const heroUuid = members[members.indexOf(params.heroUuid) + direction];
    if (!heroUuid) return;
    this.params = { ...params, heroUuid };
    this.drawHero();
    ui.tabbar.setIndex(ui.tabbar.currentIndex);
  }
}
