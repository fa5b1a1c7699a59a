import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { ActivityOpenData } from '../base/ActivityOpenData';
import { entrancePicture, isBare } from '../base/activityPictures';
import { ActCommonListView } from './ActCommonListView';

/** A list like `ActCommonListView` in a panel, which has a head of its own. */
export class ActCommonListPanel<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActCommonListView<D> {
  override isPanel = true;
  override skinName = 'activity/prefabs/ActListPanel';
  private readonly head = this.parts({
    lb_title: Label,
    img_viewBg: GameSprite,
    lb_time: Label,
    host: Node,
    hostSign: GameSprite,
  });

  override updateView(params?: D): void {
    super.updateView(params);
    const { head } = this;
    this.decorateTitleImg(head.img_viewBg);
    head.host.active = isBare(head.img_viewBg.source);
    head.hostSign.source = head.host.active ? entrancePicture(this.code) : '';
    this.decorateTitle(head.lb_title);
    this.decorateTimer(head.lb_time);
  }
}
