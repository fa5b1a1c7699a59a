import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { fightNews } from '#component/effect/fightNews';
import { HeroAwakeLO, HeroLO } from '#config/table/heroes';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { hearHeld } from '#module/bag/hearHeld';
import { PlayerModule } from '#module/player/PlayerModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { dueAwakening } from '#rules/growth/heroStars';
import { i18n } from '#runtime/i18n';
import { EHeroEventType, HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { heroRequests } from '../heroRequests';
import { HeroUpStarAutoExchangePanel, HeroUpStarSuccessView } from '../views';
import { AwakeMode } from './AwakeMode';
import { StarMode } from './StarMode';

type Hero = Hero_GameDef_S2C;

/** Number of stars from which a hero's next awakening can be previewed. */
const PREVIEW_STARS = 26;
const LAST_AWAKENING = 4;
const awakeningPictures = ['', 'jspy_btn_xing2', 'jspy_btn_xing3', 'jspy_btn_xing4', 'jspy_btn_xing4'];

/** Third page of the training screen: the next star, or the awakening that comes before it. */
export class HeroUpStarSubView extends BaseView<{ myHeroUuid: string }> {
  override skinName = 'hero/prefabs/subviews/heroUpStarSubView';
  private readonly ui = this.parts({
    star_node: Node,
    awake_node: Node,
    heroAwakeBtn: GameButton,
    upStarBtn: ColorCostBtnComponent,
    addBtn: GameButton,
    btnEx: GameButton,
    ColorCostBtn_awake: ColorCostBtnComponent,
  });
  private readonly stars = new StarMode();
  private readonly awakening = new AwakeMode();
  private uuid = '';
  private hero: Hero | undefined;

  override init(): void {
    this.stars.init(this.ui.star_node);
    this.awakening.init(this.ui.awake_node);
  }

  override initRunData({ myHeroUuid }: { myHeroUuid: string }): void {
    this.uuid = myHeroUuid;
  }

  override updateView(): void {
    const hero = HeroModule.Ins.getHero(this.uuid);
    if (!hero) return;
    this.hero = hero;
    const due = dueAwakening({ code: hero.code, stars: hero.starLevel, awakening: hero.awakeLevel });
    this.ui.star_node.active = !due;
    this.ui.awake_node.active = due !== undefined;
    if (due) this.awakening.draw(hero, due);
    else this.stars.draw(hero);
    this.drawAwakeButton(hero);
    setDot(this.ui.ColorCostBtn_awake.node, due !== undefined && HeroModule.Ins.isHeroCanAwake(hero));
    setDot(this.ui.upStarBtn.node, !due && HeroModule.Ins.isHeroCanUpStar(hero));
    const missing = missingChips(hero);
    this.ui.addBtn.node.active = missing > 0;
    setDot(this.ui.addBtn.node, !due && missing > 0 && universalChips(hero.code) >= missing, 0.8);
  }

  override addEvents(): void {
    const { upStarBtn, addBtn, btnEx, ColorCostBtn_awake, heroAwakeBtn } = this.ui;
    this.onTap(upStarBtn, this.onUpStar);
    this.onTap(addBtn, this.onAdd);
    this.onTap(btnEx, this.onExchange);
    this.onTap(ColorCostBtn_awake, this.onAwake);
    this.onTap(heroAwakeBtn, this.onAwakePreview);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.updateView);
    hearHeld(this, this.updateView);
  }

  /** Shows the button that opens the preview of the next awakening. */
  private drawAwakeButton({ code, starLevel, awakeLevel = 0 }: Hero): void {
    const { heroAwakeBtn } = this.ui;
    const kind = HeroLO.get(code)?.subType;
    const hasPreview = starLevel >= PREVIEW_STARS && awakeLevel < LAST_AWAKENING;
    heroAwakeBtn.node.active = hasPreview && HeroAwakeLO.store.some(({ subType }) => subType === kind);
    const icon = heroAwakeBtn.node.find('icon')?.getComponent(GameSprite);
    if (icon && hasPreview) icon.source = `hero/ui/subView/${awakeningPictures[awakeLevel + 1]}`;
  }

  private onUpStar(): void {
    const { hero } = this;
    if (!hero) return;
    const needed = HeroUtils.getHeroUpStarNeedPlayerLevel(hero.code);
    if ((PlayerModule.Ins.playerInfo?.level ?? 0) < needed) {
      PopMgr.Ins.show(i18n`玩家等级达到${needed}级才能升星`);
      return;
    }
    if (!EntityDataLoader.Ins.checkEnough(HeroUtils.getHeroUpStarCost(hero.code), true)) return;
    heroRequests.starUp(hero.uuid, (failure) => {
      const newHero = HeroModule.Ins.getHero(hero.uuid);
      if (failure || !newHero) return;
      fightNews.hold(true);
      UIMgr.Ins.open(HeroUpStarSuccessView, UILayerType.View, { oldHero: hero, newHero });
    });
  }

  private onAdd(): void {
    const { hero } = this;
    if (!hero) return;
    if (!universalChips(hero.code)) PopMgr.Ins.show(i18n('没有对应碎片宝箱'));
    else UIMgr.Ins.open(HeroUpStarAutoExchangePanel, UILayerType.View, { heroCode: hero.code });
  }

  private onExchange(): void {
    const { hero } = this;
    if (!hero) return;
    if (!this.stars.leftChips) PopMgr.Ins.show(i18n('当前无碎片可进行转换'));
    else UIMgr.Ins.open('HeroChipExchangePanel', UILayerType.View, { heroCode: hero.code });
  }

  private onAwake(): void {
    const { hero, awakening } = this;
    if (!hero || !awakening.skills || !awakening.checkPrice()) return;
    const curAwakeLevel = hero.awakeLevel + 1;
    const data = { heroUUid: hero.uuid, ...awakening.skills, curAwakeLevel };
    heroRequests.awake(hero.uuid, (failure) => {
      if (failure) return;
      fightNews.hold(true);
      UIMgr.Ins.open('HeroAwakeSuccessView', UILayerType.View, data);
    });
  }

  private onAwakePreview(): void {
    if (this.hero) UIMgr.Ins.open('HeroAwakeView', UILayerType.View, this.hero);
  }
}

function setDot(node: Node, isLit: boolean, scale?: number): void {
  NoticeMgr.Ins.setNoticeImg(node, isLit, undefined, scale);
}

/** Number of the player's universal chips for the colour of this hero. */
function universalChips(code: number): number {
  const chip = HeroModule.Ins.heroColor2UpStarItemCodeMap[HeroLO.get(code)?.color ?? 0];
  return chip ? BagModule.Ins.getItemNumByID(chip) : 0;
}

/** Number of the hero's own chips that the player lacks for the next star. */
function missingChips({ code }: Hero): number {
  const [price] = HeroUtils.getHeroUpStarCost(code);
  return price ? Math.max(0, price[2] - BagModule.Ins.getItemNumByID(price[1])) : 0;
}
