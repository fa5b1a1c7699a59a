import { BasePanel } from '#framework/view/base/BasePanel';

export class FriendCanInfoPanel extends BasePanel {}
