import { StorySubLO } from '#config/table/guide';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BaseComponent } from '#extension/components/BaseComponent';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { PlayerModule } from '#module/player/PlayerModule';
import { i18n } from '#runtime/i18n';
import { StoryHUD } from '../StoryHUD';
import { StoryFigure } from './StoryFigure';

/** Seconds between two letters while a line is typed. */
const TALK_SPEED = 0.03;
/** Seconds for which a complete line stays without a tap. */
const READ_TIME = 2.5;
/** Seconds added to `READ_TIME` for each letter. */
const READ_TIME_PER_LETTER = 0.07;
/** Distance from the window's lower edge to the box. */
const BOX_MARGIN = 30;
/** Position of the box's upper edge while it is hidden below the window. */
const HIDDEN_Y = 0;
/** Offset from the box's upper edge to the figures' feet. */
const MODE_OFFSET_Y = -33;
const ARROW_RANGE = 10;
const VEIL_OPACITY = 160;

/** Dialogue of a story. The speaker steps forward, and the line is typed into a box. */
export class StoryDialogue extends BaseComponent {
  private readonly ui = this.parts({
    lb_nameA: Label,
    lb_nameB: Label,
    nameA: Node,
    nameB: Node,
    lb_content: Label,
    mode_parent: Node,
    bg: Node,
    arrow_img: Node,
    masker: Node,
  });
  /** Figures by side, the newest first. */
  private readonly figures = new Map<number, StoryFigure[]>();
  private focused: StoryFigure | undefined;
  private row: StorySubLO | undefined;
  private words = '';
  private isLast = false;
  /** Whether the box has fully appeared and reacts to touches. */
  private isShownUp = false;
  private callback: (() => void) | undefined;
  private arrowRest = 0;

  override onLoad(): void {
    super.onLoad();
    this.arrowRest = this.ui.arrow_img.y;
  }

  override onEnable(): void {
    this.hear(this.node, TouchType.TOUCH_END, this.clickHandler);
    const { arrow_img } = this.ui;
    arrow_img.y = this.arrowRest;
    const bob = tween(arrow_img)
      .to(0.5, { y: this.arrowRest + ARROW_RANGE })
      .to(0.1, { y: this.arrowRest });
    bob.repeatForever().start();
  }

  override onDisable(): void {
    this.reset();
    stopTweens(this.ui.arrow_img);
  }

  /** Removes everything of the previous story. */
  reset(): void {
    this.timers.end();
    for (const figure of this.allFigures) figure.destroy();
    this.figures.clear();
    this.focused = undefined;
    this.row = undefined;
    this.callback = undefined;
    this.words = '';
    this.isLast = false;
    this.isShownUp = false;
    const { bg, masker } = this.ui;
    stopTweens(bg);
    stopTweens(masker);
    bg.y = HIDDEN_Y;
    masker.opacity = 0;
    this.showWords(false);
  }

  /** Shows a line, and calls back when it was read. The first line opens the box, and the last one closes it. */
  playDialogue(line: number, isFirst: boolean, isLast: boolean, callback?: () => void): void {
    const row = StorySubLO.get(line);
    // The last line is played once.
    if (!row || (this.isLast && isLast)) {
      callback?.();
      return;
    }
    this.callback = callback;
    this.isLast = isLast;
    this.words = i18n(row.content).replace('%name%', () => PlayerModule.Ins.playerInfo?.name ?? '');
    this.timers.end();
    this.ui.lb_content.string = '';
    if (isFirst) this.rise();
    this.showSpeaker(row);
    if (row.voice) AudioMgr.Ins.playVoice(row.voice);
    this.row = row;
    if (isFirst) this.timers.after(StoryHUD.BG_APPEAR_DURATION, this.type);
    else this.type();
  }

  /** Shows the whole line at once. */
  showAll(): void {
    this.timers.end();
    this.ui.lb_content.string = this.words;
    this.ui.lb_content.shownCharacters = Number.POSITIVE_INFINITY;
    this.ui.arrow_img.active = true;
    this.timers.after(READ_TIME + READ_TIME_PER_LETTER * this.words.length, this.goOn);
  }

  private get allFigures(): StoryFigure[] {
    return [...this.figures.values()].flat();
  }

  /** Position of the box's upper edge while it is shown. */
  private get shownY(): number {
    return this.ui.bg.height + BOX_MARGIN;
  }

  private rise(): void {
    const { bg, masker } = this.ui;
    stopTweens(bg);
    bg.y = HIDDEN_Y;
    this.showWords(false);
    const shownUp = () => {
      this.isShownUp = true;
    };
    tween(bg)
      .to(StoryHUD.BG_APPEAR_DURATION, { y: this.shownY }, { easing: 'OutCirc' })
      .call(shownUp)
      .start();
    tween(masker).to(0.2, { opacity: VEIL_OPACITY }).start();
  }

  private showSpeaker({ flipX: side, npcUrl, npcName, quality }: StorySubLO): void {
    const previousSide = this.row?.flipX;
    const model = npcUrl ? ResPathUtils.getModelPath(`${npcUrl}/${npcUrl}`) : '';
    const [newest] = this.figures.get(side) ?? [];
    if (model && side && newest?.model !== model) {
      newest?.hide();
      const figure = new StoryFigure(this.ui.mode_parent, model, quality, this.shownY + MODE_OFFSET_Y);
      this.figures.set(side, [figure, ...(this.figures.get(side) ?? [])]);
      this.focus(figure, side);
    } else if (newest && newest !== this.focused) this.focus(newest, side);
    if (previousSide !== undefined && previousSide !== side) this.figures.get(previousSide)?.[0]?.defocus();
    const { lb_nameA, lb_nameB, nameA, nameB } = this.ui;
    lb_nameA.string = side === 1 ? i18n(npcName) : '';
    lb_nameB.string = side === 1 ? '' : i18n(npcName);
    nameA.active = lb_nameA.string !== '';
    nameB.active = lb_nameB.string !== '';
  }

  private focus(figure: StoryFigure, side: number): void {
    this.focused = figure;
    figure.focus(side);
  }

  private type(): void {
    this.showWords(true);
    const { lb_content } = this.ui;
    // Lays out the whole line first, so that words neither jump nor shrink while it is typed.
    lb_content.string = this.words;
    lb_content.shownCharacters = 0;
    this.timers.every(TALK_SPEED, this.typeLetter);
  }

  private typeLetter(): void {
    const { lb_content } = this.ui;
    lb_content.shownCharacters++;
    if (lb_content.shownCharacters >= [...this.words].length) this.showAll();
  }

  private showWords(isOn: boolean): void {
    const { lb_content, nameA, nameB, arrow_img } = this.ui;
    lb_content.node.active = isOn;
    arrow_img.active = false;
    for (const name of [nameA, nameB]) {
      const pops = isOn && name.opacity === 0;
      name.opacity = isOn ? 255 : 0;
      if (!pops) continue;
      stopTweens(name);
      name.setScale(0.3);
      tween(name).to(0.18, { scale: 1.16 }).to(0.1, { scale: 0.96 }).to(0.08, { scale: 1 }).start();
    }
  }

  /** The first touch completes the line, the second one goes on. */
  private clickHandler(): void {
    if (!this.isShownUp) return;
    if (this.timers.has(this.goOn)) this.goOn();
    else this.showAll();
  }

  private goOn(): void {
    this.timers.end();
    if (this.isLast) this.closeDialogue();
    else this.callBack();
  }

  private closeDialogue(): void {
    this.isShownUp = false;
    const { bg, masker } = this.ui;
    for (const figure of this.allFigures) figure.hide();
    this.showWords(false);
    tween(bg).to(StoryHUD.BG_APPEAR_DURATION, { y: HIDDEN_Y }, { easing: 'InCirc' }).start();
    tween(masker).to(StoryHUD.BG_APPEAR_DURATION, { opacity: 0 }).start();
    this.timers.after(StoryHUD.BG_APPEAR_DURATION + 0.1, this.callBack);
  }

  private callBack(): void {
    const { callback } = this;
    this.callback = undefined;
    callback?.();
  }
}
