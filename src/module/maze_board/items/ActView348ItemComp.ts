import { NewMagpieEventLO } from '#config/table/activities';
import { Node } from '#engine/scene/Node';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { MagpieEvent } from '#proxy/proto/ActivityProto';

/** How a cell stands to the player. */
export enum Step {
  /** He can step on it. */
  Open,
  /** He stands on it. */
  Here,
  /** In the row before him, but too far away. */
  Beside,
  Behind,
}

export interface MazeCell {
  readonly step: Step;
  /** What happens on it, by its number in the tables; 0: unknown. */
  readonly event: number;
}

const grounds = {
  [Step.Open]: 'kit/tile_go',
  [Step.Here]: 'kit/tile_here',
  [Step.Beside]: 'kit/tile_sand',
  [Step.Behind]: 'kit/tile_sand',
};
const [NEAR, FAR, SIGN] = [78, 60, 44];
/** Of what lies behind him. */
const PALE = 130;

/** A cell of the maze, and what waits on it. */
export class ActView348ItemComp extends BaseItemRender<MazeCell> {
  private readonly ui = this.parts({ mazeGlow: Node, mazeGround: GameSprite, mazeEvent: GameSprite });
  onTap?: () => void;

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.hear(button, BtnEventType.OnTouchTap, () => this.onTap?.());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { step, event } = this.data;
    const isOpen = step === Step.Open;
    ui.mazeGround.source = grounds[step];
    ui.mazeGlow.active = isOpen;
    const { image = '', type } = NewMagpieEventLO.get(event) ?? {};
    // Under his feet only a shop goes on.
    const isHere = step === Step.Here;
    ui.mazeEvent.source = isHere && type !== MagpieEvent.Shop ? '' : image;
    const side = isOpen ? NEAR : isHere ? SIGN : FAR;
    ui.mazeEvent.node.setSize(side, side);
    ui.mazeEvent.node.setPosition(isHere ? 42 : 0, isHere ? -36 : 4);
    this.node.opacity = step === Step.Behind ? PALE : 255;
  }
}
