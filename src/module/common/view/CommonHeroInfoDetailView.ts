import { heroPages, HeroQuickTrainSubViewType as Page } from '#component/hero/heroPages';
import { sectionSuffix } from '#component/hero/heroTexts';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { HeroLO } from '#config/table/heroes';
import { BaseItemType, COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel, heroFigures } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import type {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  Rune_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import type { GetPublicPlayerDetailInfoR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { transformRow, transformStars } from '#rules/growth/transforms';
import { i18n } from '#runtime/i18n';

/** Either a hero with its equipment, or the place of a hero in another player's formation. */
export interface CommonHeroInfoData {
  hero?: Hero_GameDef_S2C;
  equipList?: ArrayLike<Equip_GameDef_S2C>;
  runeList?: ArrayLike<Rune_GameDef_S2C>;
  /** Toys. */
  heroArtifactList?: ArrayLike<HeroArtifact_GameDef_S2C>;
  magicalList?: ArrayLike<Magical_GameDef_S2C>;
  playerId?: number;
  /** Feature whose formation contains the hero. */
  moduleId?: number;
  /** The hero's place in this formation. */
  pos?: number;
}

/** Seconds for which a player's team is cached. */
const TEAM_CACHE_TIME = 60;
const HEIGHT_WITHOUT_PAGES = 500;
const TAB_PICTURE = 'tab/common_yq_0';

const tabs = [
  { index: Page.UpLevel, text: '培养', title: '培 养' },
  { index: Page.Equip, text: '装备', title: '装 备' },
  { index: Page.Rune, text: '符文', title: '符 文' },
];

/** Details of one hero, mostly of another player: its figure, training and equipment. */
export class CommonHeroInfoDetailView extends BasePanel<CommonHeroInfoData> {
  override skinName = 'hero/prefabs/commonHeroInfoDetailView';
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    heroFight: Label,
    heroQualityItem: HeroColorItem,
    onFormationGroup: Node,
    tabbar: TabBarComponent,
    title: Label,
    heroStarBig: HeroStarComponent,
    subViewContent: ViewStackComponent,
    heroName: Label,
    skillBtn: GameButton,
  });
  private params: CommonHeroInfoData = {};
  private hero: Hero_GameDef_S2C | undefined;
  private page = Page.UpLevel;
  private isListening = false;

  override init(root: Node): void {
    const { tabbar } = this.ui;
    const background = ResPathUtils.getCommonTexturePath(TAB_PICTURE);
    const shown = tabs.filter(({ index }) => heroPages[index]);
    tabbar.setData(shown.map((tab) => ({ ...tab, background })));
    if (!shown.length) root.height = HEIGHT_WITHOUT_PAGES;
    tabbar.onItemSelectCallback = (index) => this.openPage(index);
  }

  override initRunData(data: CommonHeroInfoData): void {
    this.params = data;
    this.hero = data.hero;
    if (!this.hero) this.clear();
    this.ui.tabbar.setIndex(this.page, true);
  }

  override updateView(data?: CommonHeroInfoData): void {
    if (data) this.params = data;
    if (this.hero) this.drawHero(this.hero);
    // If the view was open already, `addEvents` doesn't run again.
    else if (data && this.isListening) this.askForTeam();
  }

  override addEvents(): void {
    this.onTap(this.ui.skillBtn, this.onTalent);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onGetPublicPlayerDetailInfoR, this.onTeam);
    this.isListening = true;
    this.askForTeam();
  }

  override removeEvents(): void {
    this.isListening = false;
  }

  override onClose(): void {
    super.onClose();
    this.page = Page.UpLevel;
  }

  /** Requests the other player's team. A cached answer comes at once. */
  private askForTeam(): void {
    const { hero, playerId, moduleId = 0 } = this.params;
    if (hero || !playerId) return;
    PlayerModule.Ins.getPublicPlayerDetailData(playerId, moduleId, TEAM_CACHE_TIME, playerId, moduleId);
  }

  private drawHero(hero: Hero_GameDef_S2C): void {
    const { ui } = this;
    const { code = 0, sectionLevel, fightCap, transformLevel = 0 } = hero;
    const type = EntityType.EEntityTypeHero;
    const loader = EntityDataLoader.Ins.getDataLoader({ type, code, originData: hero });
    const row = HeroLO.get(code);
    if (!loader || !row) {
      this.clear();
      return;
    }
    ui.heroDynamicModel.model = (loader as { model?: string }).model ?? '';
    heroFigures.playVoice(code, ui.heroDynamicModel.model);
    ui.heroFight.string = NumberFormatUtils.formatNumStyle1(fightCap);
    ui.onFormationGroup.active = Boolean(hero.pos);
    ui.heroQualityItem.quality = row.quality;
    const { starInfo } = loader.getItemRenderData(BaseItemType.Plus) as BaseItemRenderData;
    ui.heroStarBig.data = starInfo;
    ui.heroName.string = loader.name + sectionSuffix(sectionLevel);
    ui.heroName.node.color = COLOR_2_PAPER_COLOR[row.color];
    ui.skillBtn.node.active = transformStars(transformLevel) > 0 && transformRow(code, 1) !== undefined;
  }

  /** Removes the previously shown hero while the next one is loading. */
  private clear(): void {
    const { heroDynamicModel, heroName, heroFight, onFormationGroup, skillBtn, heroStarBig } = this.ui;
    const { heroQualityItem, subViewContent } = this.ui;
    heroDynamicModel.model = '';
    heroName.string = '';
    heroFight.string = '';
    onFormationGroup.active = false;
    skillBtn.node.active = false;
    heroStarBig.setData(0);
    heroQualityItem.quality = 0;
    subViewContent.node.active = false;
  }

  private openPage(index: Page): void {
    this.page = index;
    const { onFormationGroup, skillBtn, title, subViewContent } = this.ui;
    // The rune page covers both.
    const opacity = index === Page.Rune ? 0 : 255;
    onFormationGroup.opacity = opacity;
    skillBtn.node.opacity = opacity;
    title.string = i18n(tabs.find((tab) => tab.index === index)?.title ?? '');
    const page = heroPages[index];
    // The page opens once the hero is known.
    if (!page || !this.hero) return;
    subViewContent.node.active = true;
    subViewContent.open(page, this.pageData(index) as never);
  }

  private pageData(index: Page): object {
    const { hero } = this;
    const { equipList = [], heroArtifactList = [], magicalList = [], runeList = [] } = this.params;
    if (index === Page.Equip)
      return { hero, equipList, heroArtifact: heroArtifactList, heroMagical: magicalList };
    return index === Page.Rune ? { hero, runeList } : { hero };
  }

  private onTeam(
    reply: GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
    playerId: unknown,
    moduleId: unknown,
  ): void {
    const { params } = this;
    // Ignores answers that were requested for another hero.
    if (params.hero || playerId !== params.playerId || moduleId !== (params.moduleId ?? 0)) return;
    const team = reply.detailInfo;
    const hero = team?.heroList.find(({ pos }) => pos === params.pos);
    if (!hero) {
      PopMgr.Ins.show(i18n('找不到对应阵位的英雄'));
      this.close();
      return;
    }
    const ofHero = <T extends { heroUuid?: string }>(list: ArrayLike<T> = []) =>
      Array.from(list).filter(({ heroUuid }) => heroUuid === hero.uuid);
    this.hero = hero;
    this.params = {
      ...params,
      equipList: ofHero(team?.equipList),
      runeList: ofHero(team?.runeList),
      heroArtifactList: ofHero(team?.heroArtifactList),
      magicalList: ofHero(team?.magicalList),
    };
    this.ui.tabbar.setIndex(this.page, true);
    this.drawHero(hero);
  }

  private onTalent(): void {
    const { hero } = this;
    if (hero) UIMgr.Ins.open('HeroTransformSkillPanel', UILayerType.View, { heroInfo: hero });
  }
}
