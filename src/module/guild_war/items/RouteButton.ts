import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { i18n } from '#runtime/i18n';

/** The button beside one of our towers: how many stand there, and whether the player is one of them. */
export class RouteButton extends GameButton {
  private readonly ui = this.parts({ num_lb: Label, my_icon: Node });

  show(num: number, isMine: boolean): void {
    this.ui.num_lb.string = i18n('${0}人', num);
    this.ui.my_icon.opacity = isMine ? 255 : 0;
  }
}
