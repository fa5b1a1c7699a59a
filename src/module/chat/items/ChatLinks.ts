import type { EventTouch } from '#engine/input/EventTouch';
import { BaseComponent } from '#extension/components/BaseComponent';
import { tryReadJson } from '#runtime/tryReadJson';
import { ChatModule } from '../ChatModule';

/** Makes the links of a message live. It stands beside the rich text. */
export class ChatLinks extends BaseComponent {
  /** The last touch that has followed one: to a button around the words it is no tap. */
  static followedBy: EventTouch | undefined;

  /** Links name it. */
  onLinkJump(touch: EventTouch, param: string): void {
    const link = tryReadJson(param);
    if (!Array.isArray(link)) return;
    ChatLinks.followedBy = touch;
    ChatModule.Ins.chatLinkJump(link);
  }
}
