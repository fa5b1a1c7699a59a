import { NewMagpieEventLO } from '#config/table/activities';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { MagpieEvent } from '#proxy/proto/ActivityProto';

/** Position of a cell relative to the player. */
export enum Step {
  /** The player can step on it. */
  Open,
  /** The player stands on it. */
  Here,
  /** Ahead of the player, but not adjacent. */
  OutOfReach,
  /** In the player's row, or in an earlier one. */
  Behind,
}

export interface MazeCell {
  readonly step: Step;
  /** Number of its event in the tables; 0: unknown. */
  readonly event: number;
}

const grounds = {
  [Step.Open]: 'kit/tile_go',
  [Step.Here]: 'kit/tile_here',
  [Step.OutOfReach]: 'kit/tile_sand',
  [Step.Behind]: 'kit/tile_sand',
};
/** Size of an event's picture: on cells within reach, on other cells, and on the player's own. */
const [OPEN_SIZE, CLOSED_SIZE, OWN_SIZE] = [78, 60, 44];
const BEHIND_OPACITY = 130;

/** A cell of the maze, with its event. */
export class ActView348ItemComp extends BaseItemRender<MazeCell> {
  private readonly ui = this.parts({ mazeGlow: Node, mazeGround: GameSprite, mazeEvent: GameSprite });
  onCellTap?: () => void;

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, () => this.onCellTap?.());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { step, event } = this.data;
    const isOpen = step === Step.Open;
    ui.mazeGround.source = grounds[step];
    ui.mazeGlow.active = isOpen;
    const { image = '', type } = NewMagpieEventLO.get(event) ?? {};
    // The event of the player's own cell is over, unless it is a shop.
    const isHere = step === Step.Here;
    ui.mazeEvent.source = isHere && type !== MagpieEvent.Shop ? '' : image;
    const side = isOpen ? OPEN_SIZE : isHere ? OWN_SIZE : CLOSED_SIZE;
    ui.mazeEvent.node.setSize(side, side);
    ui.mazeEvent.node.setPosition(isHere ? 42 : 0, isHere ? -36 : 4);
    this.node.opacity = step === Step.Behind ? BEHIND_OPACITY : 255;
  }
}
