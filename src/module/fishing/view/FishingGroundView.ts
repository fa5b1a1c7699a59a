import { FishingGroundLO } from '#config/table/fishing';
import { ScrollView } from '#engine/ui/ScrollView';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { TimeMgr } from '#runtime/TimeMgr';
import { FishingEventType, FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';

/** The islands lie to the left and to the right in turn, each so much lower than the one before. */
const [ASIDE, STEP, FIRST] = [143.5, 236.934, 200.18];
/** Water below the last one. */
const SHORE = 160;
/** Seconds after which the map moves to where the player is, and how long that takes. */
const [REST, WAY] = [0.1, 0.7];

const depthOf = (id: number) => STEP * (id - 1) + FIRST;

/** The map of the islands, each with water of its own. */
export class FishingGroundView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingGroundView';
  private readonly ui = this.parts({ scrollView: ScrollView, content: ListView });
  private timer = 0;

  override updateView(): void {
    const { scrollView, content } = this.ui;
    const grounds = FishingGroundLO.store.getValues();
    content.dataProvider = grounds;
    grounds.forEach(({ id }, place) => {
      content.getItemByIndex(place)?.setPosition(id % 2 ? -ASIDE : ASIDE, -depthOf(id));
    });
    const window = scrollView.node.height;
    content.node.height = Math.max(window, depthOf(grounds.length) + SHORE);
    scrollView.scrollToTop();
    const here = depthOf(FishingModule.Ins.fishingInfo?.sceneId ?? 1);
    const part = Mathf.clamp((here - window / 2) / (content.node.height - window), 0, 1);
    TimeMgr.remove(this.timer);
    this.timer = TimeMgr.callLater(REST, () => scrollView.scrollToPercentVertical(1 - part, WAY));
  }

  override addEvents(): void {
    this.hear(this.ui.content, ListEvent.ListItemTouched, (_, ground) =>
      this.choose(ground as FishingGroundLO),
    );
    this.hear(FishingModule.Ins, FishingEventType.FishingInfoUpdate, this.redraw);
    this.hear(FishingModule.Ins, FishingEventType.FishingLevelInfoUpdate, this.redraw);
  }

  override onClose(): void {
    TimeMgr.remove(this.timer);
  }

  private redraw(): void {
    this.ui.content.replaceAll(FishingGroundLO.store.getValues());
  }

  private choose({ id, unlockLevel }: FishingGroundLO): void {
    const { waitingFishing, fishingInfo } = FishingModule.Ins;
    const refusal = waitingFishing
      ? i18n('正在钓鱼中，无法切换渔岛')
      : id === fishingInfo?.sceneId
        ? i18n('已经在当前渔场了')
        : unlockLevel > (fishingInfo?.fishingLevel ?? 0)
          ? i18n`渔夫等级达到${unlockLevel}解锁`
          : undefined;
    if (refusal) {
      PopMgr.Ins.addMidMsg(refusal);
      return;
    }
    if (fishingRequests.isBusy) return;
    fishingRequests.moveTo(id);
    this.close();
  }
}
