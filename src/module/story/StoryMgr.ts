import { JsonAsset } from '#engine/assets/JsonAsset';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { fetchView } from '#framework/view/fetchView';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { StoryBTDataLoader } from './StoryBTDataLoader';
import { StoryModule } from './StoryModule';
import { StoryView } from './views';

/** Events with the story's id. */
export enum StoryMgrEventType {
  StoryStart = 0,
  StoryEnd = 2,
}

type StoryEvents = Record<StoryMgrEventType, [story: number]>;

/** Plays stories, one at a time. */
export class StoryMgr extends Listener<StoryEvents> {
  static get Ins(): StoryMgr {
    return single(StoryMgr);
  }

  private readonly stories = new AssetSlot<JsonAsset>();
  /** Requested story that hasn't begun, as the stories are still loading or something else is shown. */
  private waitingId = 0;
  private isDue = () => true;
  private current = 0;

  constructor() {
    super();
    // Also ends stories whose view was closed early.
    UIMgr.Ins.addListener(UIEventType.Close, (_, [view]) => {
      if (view === StoryView.name) this.finish();
    });
  }

  /** The story that is playing, or 0. */
  get curStoryId(): number {
    return this.current;
  }

  /** Whether the story is playing or waiting to be played. */
  isUnderway(story: number): boolean {
    return story > 0 && (this.current === story || this.waitingId === story);
  }

  /**
   * Plays a story once nothing else is shown. If the player has left the current main screen by then, or `isDue`
   * returns false, the story is dropped, and the caller must request it again.
   */
  playStory(story: number, isDue = () => true): void {
    if (!(story > 0) || this.isUnderway(story)) return;
    const { mainScreen } = UIMgr.Ins.place;
    this.waitingId = story;
    this.isDue = () => UIMgr.Ins.place.mainScreen === mainScreen && isDue();
    if (this.stories.asset) this.queue(story);
    else this.load();
  }

  /** Loads the stories and their screen before the first one is due. */
  prefetch(): void {
    if (!this.stories.asset) this.load();
    void fetchView(StoryView);
  }

  /** Ends the current story and records it as played, even if lines are left. */
  stopStory(): void {
    const ended = this.current;
    UIMgr.Ins.close(StoryView);
    // Closing reports nothing if the view was never open.
    this.finish();
    StoryModule.Ins.record(ended);
  }

  /** Called when the player leaves the game. */
  forget(): void {
    this.waitingId = 0;
    this.current = 0;
  }

  /** Shows the story when no other moment is shown. */
  private queue(story: number): void {
    const { isDue } = this;
    MomentMgr.Ins.show(StoryView, {
      rank: MomentRank.Story,
      layer: UILayerType.Story,
      data: () => {
        this.waitingId = 0;
        if (!isDue()) return undefined;
        this.current = story;
        this.dispatchEvent(StoryMgrEventType.StoryStart, story);
        return { storyID: story };
      },
      onLost: () => this.lose(story),
    });
  }

  /** Reports the end of a story that couldn't be shown. It isn't recorded, so that it can be played another time. */
  private lose(story: number): void {
    this.waitingId = 0;
    this.reportEnd(story);
  }

  private finish(): void {
    const ended = this.current;
    this.current = 0;
    if (ended) this.reportEnd(ended);
  }

  private reportEnd(story: number): void {
    StoryModule.Ins.noteEnd(story);
    this.dispatchEvent(StoryMgrEventType.StoryEnd, story);
  }

  private load(): void {
    if (this.stories.isLoading) return;
    const path = ResPathUtils.getStoriesPathPath('data');
    this.stories.load(path, JsonAsset, (error, asset) => {
      const story = this.waitingId;
      if (asset) {
        StoryBTDataLoader.Ins.takeAsset(asset, path);
        if (story) this.queue(story);
        return;
      }
      this.logError('Failed to load the stories', error);
      if (story) this.lose(story);
    });
  }
}
