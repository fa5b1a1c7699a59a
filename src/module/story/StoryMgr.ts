import { JsonAsset } from '#engine/assets/JsonAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { Hearing } from '#framework/runtime/Hearing';
import { Listener } from '#framework/runtime/Listener';
import { single } from '#framework/runtime/single';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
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

  private readonly hearing = new Hearing(this);
  private loading = false;
  private loaded = false;
  /** Asked for before the stories were there. */
  private waitingId = 0;
  private current = 0;

  /** The story that is told, or 0. */
  get curStoryId(): number {
    return this.current;
  }

  /** Whether it is told, or will be as soon as it is there. */
  isUnderway(story: number): boolean {
    return story > 0 && (this.current === story || this.waitingId === story);
  }

  playStory(story: number): void {
    if (!(story > 0) || story === this.current) return;
    if (!this.loaded) {
      this.waitingId = story;
      this.load();
      return;
    }
    this.current = story;
    this.hearing.hear(UIMgr.Ins, UIEventType.OpenFailed, this.onFailed);
    UIMgr.Ins.open(StoryView, UILayerType.Story, { storyID: story });
    this.dispatchEvent(StoryMgrEventType.StoryStart, story);
  }

  /** The story that is told ends, however far it was. */
  stopStory(): void {
    const ended = this.current;
    this.current = 0;
    UIMgr.Ins.close(StoryView);
    this.dispatchEvent(StoryMgrEventType.StoryEnd, ended);
    StoryModule.Ins.record(ended);
  }

  /** Whoever waits for the end of a story that nobody can see goes on. */
  private onFailed(view: string): void {
    if (view === StoryView.name && this.current) this.stopStory();
  }

  private load(): void {
    if (this.loading) return;
    this.loading = true;
    const path = ResPathUtils.getStoriesPathPath('data');
    ResourceManager.sInstance.load(path, JsonAsset, (error, asset) => {
      this.loading = false;
      const story = this.waitingId;
      this.waitingId = 0;
      if (asset) {
        this.loaded = true;
        StoryBTDataLoader.Ins.takeAsset(asset, path);
        this.playStory(story);
        return;
      }
      this.logError('The stories never came', error);
      // Whoever waits for its end goes on. It isn't recorded: another time it may be told.
      if (story) this.dispatchEvent(StoryMgrEventType.StoryEnd, story);
    });
  }
}
