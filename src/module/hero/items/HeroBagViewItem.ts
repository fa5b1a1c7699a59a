import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { PROFESSION_CONFIG } from '#core/constant/display';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import type { ItemDataLoader } from '#module/bag/ItemDataLoader';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { loaderOf } from '../loaderOf';

/** One of the player's heroes. */
export interface HeroBagHero {
  readonly heroInfo: Hero_GameDef_S2C;
  /** The heroes that the arrows of the training screen lead to. */
  readonly heroList?: Hero_GameDef_S2C[];
  /** Whether a red dot shows that the hero can gain a star. */
  readonly showRed?: boolean;
  onClick(entry: HeroBagHero): void;
  readonly itemDataLoader?: undefined;
}

/** Chips of a hero whom the player doesn't have yet. */
export interface HeroBagChip {
  readonly itemDataLoader: ItemDataLoader;
  onClick(entry: HeroBagChip): void;
  readonly heroInfo?: undefined;
}

export type HeroBagEntry = HeroBagHero | HeroBagChip;

/** A card of the hero bag. */
export class HeroBagViewItem extends BaseItemRender<HeroBagEntry> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    heroIcon: GameSprite,
    heroName: Label,
    heroLevel: Label,
    heroStars: HeroStarComponent,
    professionIcon: GameSprite,
    onPosImg: Node,
    redNode: Node,
    chips: Node,
    chipNum: Label,
    compoundImg: Node,
  });

  override onEnable(): void {
    super.onEnable();
    const card = this.getComponent(GameButton);
    if (card) this.onTap(card, this.handleTap);
  }

  override dataChanged(): void {
    const { data, ui } = this;
    const isHero = data.heroInfo !== undefined;
    ui.heroLevel.node.active = isHero;
    ui.heroStars.node.active = isHero;
    ui.professionIcon.node.active = isHero;
    ui.chips.active = !isHero;
    if (isHero) this.drawHero(data);
    else this.drawChip(data);
  }

  private drawHero({ heroInfo: hero, showRed }: HeroBagHero): void {
    const { ui } = this;
    const loader = loaderOf(hero);
    if (!loader) return;
    ui.itemBg.source = `kit/cell_${loader.color}`;
    ui.heroIcon.source = loader.avatar3;
    UIUtils.setGrey(ui.heroIcon.node, false);
    ui.heroName.string = loader.name + HeroUtils.getHeroNameSuffix(hero);
    ui.heroLevel.string = `Lv.${hero.level}`;
    ui.heroStars.setData(hero.starLevel);
    ui.professionIcon.source = PROFESSION_CONFIG[loader.config.profession]?.icon ?? '';
    ui.onPosImg.active = hero.pos > 0;
    ui.redNode.active = showRed === true && HeroModule.Ins.isHeroCanUpStar(hero);
    ui.compoundImg.active = false;
  }

  private drawChip({ itemDataLoader: chip }: HeroBagChip): void {
    const { ui } = this;
    const needed = chip.effectData.compoundNum ?? 1;
    const isEnough = chip.hasNum >= needed;
    ui.itemBg.source = `kit/cell_${isEnough ? chip.color : 0}`;
    ui.heroIcon.source = chip.icon;
    UIUtils.setGrey(ui.heroIcon.node, !isEnough);
    ui.heroName.string = chip.name;
    ui.chipNum.string = `${chip.hasNum}/${needed}`;
    ui.onPosImg.active = false;
    ui.redNode.active = isEnough;
    ui.compoundImg.active = isEnough;
  }

  private handleTap(): void {
    const { data } = this;
    if (data.heroInfo) data.onClick(data);
    else data?.onClick(data);
  }
}
