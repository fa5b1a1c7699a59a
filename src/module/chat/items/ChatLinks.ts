import type { EventTouch } from '#engine/input/EventTouch';
import { BaseComponent } from '#extension/components/BaseComponent';
import { tryReadJson } from '#runtime/tryReadJson';
import { ChatModule } from '../ChatModule';

/** Follows the links in the rich text of the same node. */
export class ChatLinks extends BaseComponent {
  /** The last touch that followed a link. Buttons around the text ignore it. */
  static followedBy: EventTouch | undefined;

  /** Rich texts call this method by its name. */
  onLinkJump(touch: EventTouch, param: string): void {
    const link = tryReadJson(param);
    if (Array.isArray(link) && ChatModule.Ins.chatLinkJump(link)) ChatLinks.followedBy = touch;
  }
}
