import { StorySubLO } from '#config/table/guide';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { StoryDialogue } from '../component/StoryDialogue';
import { StoryBTDataLoader } from '../StoryBTDataLoader';
import { StoryMgr } from '../StoryMgr';

/** Plays the scene of a story: its lines, one after the other. */
export class StoryView extends BaseView<{ storyID: number }> {
  override skinName = 'guide/prefabs/story/story_view';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({ dialogue: StoryDialogue, skip_text: Node });
  private lines: readonly number[] = [];
  private line = 0;

  override initRunData({ storyID }: { storyID: number }): void {
    this.lines = (StoryBTDataLoader.Ins.getScene(storyID) ?? []).filter((line) => StorySubLO.get(line));
    this.line = 0;
    this.ui.dialogue.reset();
    // Ends later, as the story's start hasn't been reported yet.
    if (!this.lines.length) this.timers.after(0, this.end);
  }

  override updateView(): void {
    this.next();
  }

  override addEvents(): void {
    this.hear(this.ui.skip_text, TouchType.TOUCH_END, this.end);
  }

  private next(): void {
    const { lines, line } = this;
    if (!lines.length) return;
    if (line >= lines.length) {
      this.end();
      return;
    }
    this.line++;
    this.ui.dialogue.playDialogue(lines[line], line === 0, line === lines.length - 1, () => this.next());
  }

  private end(): void {
    StoryMgr.Ins.stopStory();
  }
}
