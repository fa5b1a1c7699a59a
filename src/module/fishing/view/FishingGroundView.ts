import { FishingGroundLO } from '#config/table/fishing';
import { ScrollView } from '#engine/ui/ScrollView';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { FishingEventType, FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';

/** Distance of the islands from the map's centre line; they lie to its left and right in turn. */
const ISLAND_X = 143.5;
/** Distance from one island down to the next. */
const ISLAND_INTERVAL = 236.934;
/** Distance from the map's upper edge to the first island. */
const TOP_MARGIN = 200.18;
/** Height of the water below the last island. */
const BOTTOM_MARGIN = 160;
/** Seconds until the map scrolls to the player's island. */
const SCROLL_DELAY = 0.1;
const SCROLL_TIME = 0.7;

const depthOf = (id: number) => ISLAND_INTERVAL * (id - 1) + TOP_MARGIN;

/** The map of the islands, where the player chooses a fishing ground. */
export class FishingGroundView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingGroundView';
  private readonly ui = this.parts({ scrollView: ScrollView, content: ListView });

  override updateView(): void {
    const { scrollView, content } = this.ui;
    const grounds = FishingGroundLO.store.getValues();
    content.setData(grounds);
    grounds.forEach(({ id }, place) => {
      content.getItemByIndex(place)?.setPosition(id % 2 ? -ISLAND_X : ISLAND_X, -depthOf(id));
    });
    const visibleHeight = scrollView.node.height;
    content.node.height = Math.max(visibleHeight, depthOf(grounds.length) + BOTTOM_MARGIN);
    scrollView.scrollToTop();
    const currentDepth = depthOf(FishingModule.Ins.fishingInfo?.sceneId ?? 1);
    const scrollShare = Mathf.clamp(
      (currentDepth - visibleHeight / 2) / (content.node.height - visibleHeight),
      0,
      1,
    );
    this.timers.after(SCROLL_DELAY, () => scrollView.scrollToPercentVertical(1 - scrollShare, SCROLL_TIME));
  }

  override addEvents(): void {
    this.hear(this.ui.content, ListEvent.ListItemTouched, (_, ground) =>
      this.choose(ground as FishingGroundLO),
    );
    this.hear(FishingModule.Ins, FishingEventType.FishingInfoUpdate, this.redraw);
    this.hear(FishingModule.Ins, FishingEventType.FishingLevelInfoUpdate, this.redraw);
  }

  private redraw(): void {
    this.ui.content.setData(FishingGroundLO.store.getValues());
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
    if (fishingRequests.gate.mustWait()) return;
    fishingRequests.moveTo(id);
    this.close();
  }
}
