import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { MathLabel } from '#framework/view/text/MathLabel';
import { loaderOf } from '#module/hero/loaderOf';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Color } from '#runtime/Color';
import { EaseType } from '#runtime/EaseType';
import { HeroEquipModule } from '../HeroEquipModule';
import { COMMON_QUALITY_FRAME } from './gearFrames';

export interface EquipHeroData {
  hero: Hero_GameDef_S2C;
  selected: boolean;
  onClick: (heroUuid: string) => void;
}

const CHOSEN_FACE = { x: 30, scale: 1 };
const OTHER_FACE = { x: 0, scale: 0.8 };
const CHOSEN_TINT = Color.from('#ffffff');
const OTHER_TINT = Color.from('#8b8b8b');
const MOVE_TIME = 0.3;

/** A hero of the team, in the column of the equipment screen. The chosen one is shifted and larger. */
export class HeroEquipMainViewHeroItem extends BaseItemRender<EquipHeroData> {
  private readonly ui = this.parts({
    face: Node,
    heroBack: Node,
    heroFrame: GameSprite,
    heroIcon: GameSprite,
    heroLevel: MathLabel,
    selectImg: Node,
    redNode: Node,
  });
  /** Whether the cell shows the hero as chosen, or is moving there. */
  private isForward = false;

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, () => this.data.onClick(this.data.hero.uuid));
  }

  override onDisable(): void {
    super.onDisable();
    this.placeAtOnce(this.data?.selected ?? false);
  }

  override dataChanged(): void {
    const { hero, selected } = this.data;
    const { ui } = this;
    const loader = loaderOf(hero);
    ui.heroFrame.source = COMMON_QUALITY_FRAME[loader?.color ?? 0] ?? '';
    ui.heroIcon.source = loader?.icon ?? '';
    ui.heroLevel.setValue(hero.level);
    ui.selectImg.active = selected;
    this.updateRed();
    if (selected !== this.isForward) this.move(selected);
  }

  updateRed(): void {
    if (this.data) this.ui.redNode.active = HeroEquipModule.Ins.isHeroHaveEquipRed(this.data.hero.uuid);
  }

  private get tinted(): Node[] {
    const { heroBack, heroFrame, heroIcon } = this.ui;
    return [heroBack, heroFrame.node, heroIcon.node];
  }

  private placeAtOnce(isForward: boolean): void {
    this.setForward(isForward);
    Object.assign(this.ui.face, isForward ? CHOSEN_FACE : OTHER_FACE);
    for (const node of this.tinted) node.color = isForward ? CHOSEN_TINT : OTHER_TINT;
  }

  private move(isForward: boolean): void {
    this.setForward(isForward);
    tween(this.ui.face)
      .to(MOVE_TIME, isForward ? CHOSEN_FACE : OTHER_FACE, { easing: EaseType.OutBack })
      .start();
    for (const node of this.tinted) {
      tween(node)
        .to(MOVE_TIME, { color: isForward ? CHOSEN_TINT : OTHER_TINT })
        .start();
    }
  }

  /** Also stops the movement towards the previous state. */
  private setForward(isForward: boolean): void {
    for (const node of [this.ui.face, ...this.tinted]) stopTweens(node);
    this.isForward = isForward;
  }
}
