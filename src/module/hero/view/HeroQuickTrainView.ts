import { HeroStage } from '#component/hero/HeroStage';
import { heroPages, HeroQuickTrainSubViewType as Page } from '#component/hero/heroPages';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { RuneUnlockLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { BaseItemType } from '#core/constant/ClientEnum';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { hearHeld } from '#module/bag/hearHeld';
import { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { HeroTransformModule } from '#module/heroTransform/HeroTransformModule';
import { canWearRune } from '#module/rune/runeValues';
import { Feature } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { inOrder } from '../heroOrder';
import { isPastSection } from '../isPastSection';
import { setTabDots } from '../items/tabDots';
import { loaderOf } from '../loaderOf';

type Hero = Hero_GameDef_S2C;

export interface HeroTrainData {
  hero: Hero;
  /** The heroes that the arrows lead to; by default all, the team first. */
  heroList?: Hero[];
  subViewType?: Page;
}

const pages = [
  { index: Page.UpLevel, text: '培养', title: '培 养' },
  { index: Page.Equip, text: '装备', title: '装 备' },
  { index: Page.UpStar, text: '升星', title: '升 星' },
  { index: Page.Rune, text: '符文', title: '符 文' },
];
const TAB_PICTURE = 'tab/common_yq_0';
/** Sideways distance of a swipe that leads to the next hero. */
const SWIPE_DISTANCE = 20;

/** Training screen of a hero: levels, gear, stars and runes. Arrows and swipes lead to other heroes. */
export class HeroQuickTrainView extends BasePanel<HeroTrainData> {
  override skinName = 'hero/prefabs/heroTrainPanel';
  private readonly ui = this.parts({
    title: Label,
    heroStage: HeroStage,
    btn_left: GameButton,
    btn_right: GameButton,
    touchChangeNode: Node,
    skillBtn: GameButton,
    tabbar: TabBarComponent,
    subViewContent: ViewStackComponent,
  });
  private hero!: Hero;
  private heroes: Hero[] = [];
  private index = -1;
  private tabs: Page[] = [];
  private page = Page.UpLevel;
  /** Uuids of the heroes whose latest records were requested since the screen opened. */
  private readonly requested = new Set<string>();
  /** Where the touch started; undefined once it has led to another hero. */
  private touchX: number | undefined;

  override initRunData({ hero, heroList, subViewType }: HeroTrainData): void {
    const { tabbar } = this.ui;
    const background = ResPathUtils.getCommonTexturePath(TAB_PICTURE);
    const shown = pages.filter(({ index }) => heroPages[index] && (index !== Page.Rune || hasRunes()));
    tabbar.onItemSelectCallback = (index) => this.openPage(index);
    this.requested.clear();
    this.touchX = undefined;
    this.hero = HeroModule.Ins.getHero(hero.uuid) ?? hero;
    this.heroes = [...(heroList ?? inOrder(HeroModule.Ins.heroList))];
    this.index = this.heroes.findIndex(({ uuid }) => uuid === hero.uuid);
    this.tabs = shown.map(({ index }) => index);
    tabbar.setData(shown.map((tab): TabItemData => ({ ...tab, background })));
    this.drawHero();
    const first = HeroModule.Ins.isHeroCanUpStar(this.hero) ? Page.UpStar : Page.UpLevel;
    const wanted = subViewType ?? first;
    tabbar.setIndex(this.tabs.includes(wanted) ? wanted : Page.UpLevel);
  }

  override addEvents(): void {
    const { btn_left, btn_right, skillBtn, touchChangeNode } = this.ui;
    this.onTap(btn_left, () => this.step(-1));
    this.onTap(btn_right, () => this.step(1));
    this.onTap(skillBtn, this.onSkill);
    this.hear(touchChangeNode, TouchType.TOUCH_START, this.onTouchStart);
    this.hear(touchChangeNode, TouchType.TOUCH_MOVE, this.onTouchMove);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.onHeroes);
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.drawDots);
    hearHeld(this, this.drawDots);
  }

  override onClose(): void {
    this.touchX = undefined;
  }

  private onHeroes(): void {
    const hero = HeroModule.Ins.getHero(this.hero.uuid);
    if (!hero) return;
    this.hero = hero;
    this.drawHero();
  }

  private drawHero(): void {
    const { hero } = this;
    const { code, uuid, pos, fightCap } = hero;
    if (!this.requested.has(uuid)) {
      this.requested.add(uuid);
      // The server pushes new records only for heroes in the team.
      if (!pos) HeroModule.Ins.getLastestHeroInfo([uuid]);
    }
    const loader = loaderOf(hero);
    if (!loader) return;
    const { starInfo: stars } = loader.getItemRenderData(BaseItemType.Plus) as BaseItemRenderData;
    const isTagged = Boolean(pos) && this.page !== Page.Rune;
    this.ui.heroStage.data = {
      model: loader.model,
      name: loader.name + HeroUtils.getHeroNameSuffix(hero),
      quality: HeroLO.get(code)?.quality,
      stars,
      tag: isTagged ? i18n('已上阵') : '',
      power: fightCap,
    };
    HeroUtils.playHeroVoice(code);
    this.drawControls();
    this.drawDots();
  }

  /** Shows the buttons around the hero. The rune page needs their space. */
  private drawControls(): void {
    const { btn_left, btn_right, skillBtn } = this.ui;
    const hasRoom = this.page !== Page.Rune;
    btn_left.node.active = hasRoom && this.index > 0;
    btn_right.node.active = hasRoom && this.index >= 0 && this.index < this.heroes.length - 1;
    skillBtn.node.active =
      hasRoom &&
      UnlockMgr.Ins.checkPass(Feature.HeroTransform).allow &&
      HeroTransformModule.Ins.checkCanTransform(this.hero.uuid);
  }

  private drawDots(): void {
    const { hero } = this;
    const heroes = HeroModule.Ins;
    const isLit: Record<Page, boolean> = {
      [Page.UpLevel]: heroes.isHeroCanUpLevelOrUpSection(hero) || heroes.canActiveSkin(hero.code),
      [Page.Equip]: HeroEquipModule.Ins.isHeroHaveEquipRed(hero.uuid),
      [Page.UpStar]: heroes.isHeroCanUpStar(hero),
      [Page.Rune]: canWearRune(hero.uuid),
    };
    setTabDots(
      this.ui.tabbar,
      this.tabs.map((page) => isLit[page]),
    );
  }

  private openPage(page: Page): void {
    this.page = page;
    this.drawHeroTag();
    this.drawControls();
    this.ui.title.string = i18n(pages[page].title);
    const view = heroPages[page];
    if (view) this.ui.subViewContent.open(view, { myHeroUuid: this.hero.uuid } as never);
  }

  private drawHeroTag(): void {
    const { heroStage } = this.ui;
    const tag = this.hero.pos && this.page !== Page.Rune ? i18n('已上阵') : '';
    if (heroStage.data && heroStage.data.tag !== tag) heroStage.data = { ...heroStage.data, tag };
  }

  /** Shows the next or previous hero, and skips those whom the player no longer owns. */
  private step(direction: 1 | -1): void {
    for (;;) {
      const next = this.heroes[this.index + direction];
      if (!next) break;
      const hero = HeroModule.Ins.getHero(next.uuid);
      if (hero) {
        this.index += direction;
        this.hero = hero;
        this.drawHero();
        this.ui.tabbar.setIndex(this.page);
        return;
      }
      this.heroes.splice(this.index + direction, 1);
      if (direction < 0) this.index--;
    }
    this.drawControls();
  }

  private onTouchStart(touch: EventTouch): void {
    this.touchX = touch.location.x;
  }

  private onTouchMove(touch: EventTouch): void {
    if (this.touchX === undefined) return;
    const moved = touch.location.x - this.touchX;
    if (Math.abs(moved) <= SWIPE_DISTANCE) return;
    this.touchX = undefined;
    this.step(moved > 0 ? -1 : 1);
  }

  private onSkill(): void {
    UIMgr.Ins.open('HeroTransformSkillPanel', UILayerType.View, { heroUuid: this.hero.uuid });
  }
}

/** Whether the first place for a rune is unlocked. */
function hasRunes(): boolean {
  return isPastSection(RuneUnlockLO.get(1)?.condition ?? 0);
}
