import { BasePanel } from '#framework/view/base/BasePanel';

export class FriendCanRecordPanel extends BasePanel {}
