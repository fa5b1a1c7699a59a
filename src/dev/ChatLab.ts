import { BasePanel } from '#framework/view/base/BasePanel';

/** Shows the chat list that other screens can embed. */
export class ChatLab extends BasePanel {
  override skinName = 'gallery/prefabs/chatLab';
}
