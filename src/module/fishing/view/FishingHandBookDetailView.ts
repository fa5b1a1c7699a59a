import { beckon } from '#component/effect/motions';
import { FishHandbookRewardLO, FishingGroundLO } from '#config/table/fishing';
import { TouchType } from '#engine/input/EventTouch';
import type { Tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { CommonRewardPreviewView } from '#module/common/views';
import { i18n } from '#runtime/i18n';
import type { BookChapter } from '../component/FishingHandBookChapterItem';
import type { BookEntry } from '../component/FishingHandBookItemRenderComponent';
import { FishingEventType, FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';

const [CLOSED_CHEST, OPEN_CHEST] = ['fishing/ui/common_icon_pwsbx5', 'fishing/ui/common_icon_pwsbxdk5'];

/** The handbook: a chapter for each fishing ground, with its entries and the chest for completing them all. */
export class FishingHandBookDetailView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingHandBookDetailView';
  private readonly ui = this.parts({
    lb_name: Label,
    btn_list: GameButton,
    listDot: Node,
    fish_progress_bar: commonProgressBar,
    reward_box_btn: GameButton,
    boxIcon: GameSprite,
    box_red_point: Node,
    content: ScrollerListComponent,
    btn_next: GameButton,
    scrollNode: Node,
    block_click_node: Node,
    list_chapter: ListView,
  });
  private chapter = 0;
  private chapters: BookChapter[] = [];
  private shaking: Tween<Node> | undefined;

  override initRunData(): void {
    const { fishHandBookMap, fishingInfo } = FishingModule.Ins;
    this.chapters = Array.from(fishHandBookMap, ([chapterId, entries]) => {
      return { chapterId, nameStr: entries[0].chapterName };
    });
    this.ui.list_chapter.setData(this.chapters);
    const here = this.chapters.find(({ chapterId }) => chapterId === fishingInfo?.sceneId);
    this.chapter = (here ?? this.chapters[0])?.chapterId ?? 0;
    this.showChapters(false);
    this.ui.content.scrollToIndex(0);
  }

  override updateView(): void {
    const { ui, chapter } = this;
    const store = FishingModule.Ins;
    const entries = [...(store.fishHandBookMap.get(chapter) ?? [])];
    ui.lb_name.string = i18n(entries[0]?.chapterName ?? '');
    ui.content.setData(
      entries.map(({ code, name, fishCfg, rewardAttr }): BookEntry => {
        return { chapterCode: chapter, handBookCode: code, name, fishCodeList: fishCfg, rewardAttr };
      }),
      { keepPlace: true },
    );
    ui.list_chapter.selectOnly(this.chapters.findIndex(({ chapterId }) => chapterId === chapter));
    ui.btn_next.node.active = FishingGroundLO.get(chapter + 1) !== undefined;
    this.drawChest();
    this.drawNews();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = FishingModule.Ins;
    this.onTap(ui.btn_list, () => this.showChapters(!ui.scrollNode.active));
    this.hear(ui.block_click_node, TouchType.TOUCH_END, () => this.showChapters(false));
    this.onTap(ui.btn_next, () => this.turnTo(this.chapter + 1));
    this.onTap(ui.reward_box_btn, this.tapChest);
    this.hear(store, FishingEventType.FishingHandBookChapterSelected, (picked) => {
      this.showChapters(false);
      this.turnTo((picked as BookChapter).chapterId);
    });
    this.hear(store, FishingEventType.FishingHandBookUpdate, () => {
      PopMgr.Ins.addMidMsg(i18n('激活成功'));
      this.updateView();
    });
    this.hear(store, FishingEventType.GetHandbookTargetRewardRResponse, () => this.updateView());
    this.hear(store, FishingEventType.FishingHistoryUpdate, () => this.updateView());
    this.hear(store, FishingEventType.FishLookOverFishUpdate, this.drawNews);
  }

  /** Marks all caught fish of the unlocked chapters as seen. */
  override onClose(): void {
    this.shaking?.stop();
    FishingModule.Ins.lookOverAll();
  }

  private turnTo(chapter: number): void {
    if (chapter === this.chapter || !this.chapters.some(({ chapterId }) => chapterId === chapter)) return;
    this.chapter = chapter;
    this.ui.content.scrollToIndex(0);
    this.updateView();
  }

  private showChapters(isOpen: boolean): void {
    this.ui.scrollNode.active = isOpen;
    this.ui.block_click_node.active = isOpen;
  }

  private drawNews(): void {
    this.ui.listDot.active = this.chapters.some(({ chapterId }) => FishingModule.Ins.hasNews(chapterId));
  }

  private drawChest(): void {
    const { ui, isOpened, isComplete } = this;
    const { curValue, maxValue } = this.progress;
    ui.fish_progress_bar.init(curValue, maxValue);
    ui.boxIcon.source = isOpened ? OPEN_CHEST : CLOSED_CHEST;
    const isReady = isComplete && !isOpened;
    ui.box_red_point.active = isReady;
    this.shaking?.stop();
    ui.boxIcon.node.angle = 0;
    if (isReady) this.shaking = beckon(ui.boxIcon.node).start();
  }

  private get progress() {
    return FishingModule.Ins.getHandBookProgressValueByChapterCode(this.chapter);
  }

  private get isComplete(): boolean {
    const { curValue, maxValue } = this.progress;
    return maxValue > 0 && curValue >= maxValue;
  }

  private get isOpened(): boolean {
    return FishingModule.Ins.fishingInfo?.targetList.contains(this.chapter) ?? false;
  }

  private tapChest(): void {
    if (this.isOpened) PopMgr.Ins.show(i18n('该宝箱奖励已领取'));
    else if (this.isComplete) fishingRequests.openChest(this.chapter);
    else {
      const entityList = FishHandbookRewardLO.get(this.chapter)?.reward;
      if (entityList) UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
    }
  }
}
