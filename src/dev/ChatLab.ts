import { BasePanel } from '#framework/view/base/BasePanel';

/** The chat list that any screen can carry. */
export class ChatLab extends BasePanel {
  override skinName = 'gallery/prefabs/chatLab';
}
