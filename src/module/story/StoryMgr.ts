import { JsonAsset } from '#engine/assets/JsonAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { StoryBTDataLoader } from './StoryBTDataLoader';
import { StoryModule } from './StoryModule';
import { StoryView } from './views';

/** Each carries the story's id. */
export enum StoryMgrEventType {
  StoryStart = 0,
  StoryEnd = 2,
}

type StoryEvents = Record<StoryMgrEventType, [story: number]>;

/** Tells stories, one at a time. */
export class StoryMgr extends Listener<StoryEvents> {
  static get Ins(): StoryMgr {
    return single(StoryMgr);
  }

  private loading = false;
  private loaded = false;
  /** Asked for, but the stories aren't there yet, or its moment hasn't come. */
  private waitingId = 0;
  private isDue = () => true;
  private current = 0;

  constructor() {
    super();
    // Also when it was cut short.
    UIMgr.Ins.addListener(UIEventType.Close, (_, [view]) => {
      if (view === StoryView.name) this.finish();
    });
  }

  /** The story that is told, or 0. */
  get curStoryId(): number {
    return this.current;
  }

  /** Whether it is told, or will be when its moment comes. */
  isUnderway(story: number): boolean {
    return story > 0 && (this.current === story || this.waitingId === story);
  }

  /**
   * Told on the main screen on which it is asked for. The player may have left it when the story's moment comes, or
   * `isDue` may no longer hold: whoever wants it told asks again.
   */
  playStory(story: number, isDue = () => true): void {
    if (!(story > 0) || this.isUnderway(story)) return;
    const { mainScreen } = UIMgr.Ins.place;
    this.waitingId = story;
    this.isDue = () => UIMgr.Ins.place.mainScreen === mainScreen && isDue();
    if (this.loaded) this.queue(story);
    else this.load();
  }

  /** The story that is told ends, however far it was. */
  stopStory(): void {
    const ended = this.current;
    UIMgr.Ins.close(StoryView);
    // It may never have been open.
    this.finish();
    StoryModule.Ins.record(ended);
  }

  /** The player leaves the game. */
  forget(): void {
    this.waitingId = 0;
    this.current = 0;
  }

  /** Nobody is told a story in the middle of something else. */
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

  /** Whoever waits for its end goes on. It isn't recorded: another time it may be told. */
  private lose(story: number): void {
    this.waitingId = 0;
    this.dispatchEvent(StoryMgrEventType.StoryEnd, story);
  }

  private finish(): void {
    const ended = this.current;
    this.current = 0;
    if (ended) this.dispatchEvent(StoryMgrEventType.StoryEnd, ended);
  }

  private load(): void {
    if (this.loading) return;
    this.loading = true;
    const path = ResPathUtils.getStoriesPathPath('data');
    ResourceManager.sInstance.load(path, JsonAsset, (error, asset) => {
      this.loading = false;
      const story = this.waitingId;
      if (asset) {
        this.loaded = true;
        StoryBTDataLoader.Ins.takeAsset(asset, path);
        if (story) this.queue(story);
        return;
      }
      this.logError('The stories never came', error);
      if (story) this.lose(story);
    });
  }
}
