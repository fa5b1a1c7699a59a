import { COLOR_CONFIG } from '#core/constant/display';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { EaseType } from '#runtime/EaseType';
import { i18n } from '#runtime/i18n';

export enum SkinStanding {
  Locked = 0,
  /** The player can pay for it. */
  Open = 1,
  Owned = 2,
}

/** What a card shows of a skin. */
export interface SkinFace {
  readonly name: string | undefined;
  readonly picture: string | undefined;
  readonly color: number;
  /** Whether these are the default looks. */
  readonly isClassic: boolean;
  readonly standing: SkinStanding;
  /** Whether a red dot points to it. */
  readonly hasDot: boolean;
  readonly isWorn: boolean;
  readonly isChosen: boolean;
}

export interface SkinEntry {
  readonly index: number;
  onSelect(index: number): void;
}

/** The chosen card is a little larger than the others. */
const [NORMAL_SCALE, CHOSEN_SCALE] = [0.92, 1];
const SCALE_TIME = 0.3;

/** The word for the rank of a skin. */
export const skinRank = (color: number, isClassic: boolean): string =>
  i18n(isClassic ? '经典' : (COLOR_CONFIG[color]?.qualityName ?? ''));

/** A skin in a wardrobe: a silhouette while the player can buy it, otherwise grey. */
export abstract class SkinCard<T extends SkinEntry> extends BaseItemRender<T> {
  private readonly ui = this.parts({
    skinBody: Node,
    itemBg: GameSprite,
    dermaImg: GameSprite,
    dermaName: Label,
    dermaQuality: Label,
    qualityBg: GameSprite,
    dressedImg: Node,
    selectImg: Node,
    redImg: Node,
  });

  protected abstract faceOf(entry: T): SkinFace;

  override onEnable(): void {
    super.onEnable();
    const card = this.getComponent(GameButton);
    if (card) this.onTap(card, () => this.data?.onSelect(this.data.index));
  }

  override dataChanged(): void {
    const { ui } = this;
    const face = this.faceOf(this.data);
    const { name = '', picture = '', color, isClassic, standing, isWorn, isChosen } = face;
    ui.itemBg.source = `kit/cell_${standing === SkinStanding.Owned ? color : 0}`;
    ui.dermaImg.source = ResPathUtils.getShuzhiPath(picture);
    ui.dermaName.string = name;
    ui.dermaQuality.string = skinRank(color, isClassic);
    ui.qualityBg.source = `kit/tag_${color}`;
    ui.qualityBg.node.active = !isClassic;
    ui.dressedImg.active = isWorn;
    ui.selectImg.active = isChosen;
    ui.redImg.active = face.hasDot;
    for (const { node } of [ui.dermaImg, ui.qualityBg, ui.dermaQuality]) {
      UIUtils.setBlack(node, standing === SkinStanding.Open && node === ui.dermaImg.node);
      UIUtils.setGrey(node, standing === SkinStanding.Locked);
    }
    this.scaleTo(isChosen ? CHOSEN_SCALE : NORMAL_SCALE);
  }

  private scaleTo(scale: number): void {
    const { skinBody } = this.ui;
    if (skinBody.scale === scale) return;
    stopTweens(skinBody);
    tween(skinBody).to(SCALE_TIME, { scale }, { easing: EaseType.OutBack }).start();
  }
}
