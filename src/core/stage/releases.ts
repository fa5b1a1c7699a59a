import { engine } from '#engine/Engine';
import { page, pageAddress, reloadPage } from '#engine/host/page';
import { SafeStorage } from '#engine/host/SafeStorage';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { abortAfter } from '#runtime/abortAfter';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';

const PAGE_TIMEOUT = 30_000;
/** The page's mark, which the build sets. */
const MARK = /data-release="?([\w-]+)/;
/** Milliseconds between two checks of whether a reload would disturb the player. */
const CHECK_INTERVAL = 200;
/** Milliseconds from the last touch or new panel until a reload doesn't disturb, on a main screen and on a panel. */
const CALM_TIME = 2000;
const PANEL_CALM_TIME = 10_000;
/** Maximum milliseconds for which a reload waits until it doesn't disturb, or for the end of what it would spoil. */
const MAX_DELAY = 300_000;
/** Milliseconds without a touch after which the player counts as away. */
const ABSENCE = 60_000;
/** Minimum milliseconds between two reloads. Doubles each time, as a cache may give out the old page for long. */
const MIN_PAUSE = 60_000;
/** Storage key: time of the last reload, and the pause that follows it. */
const RELOAD_KEY = 'followed-release';

/** Reloads the page after a new release, as the server may no longer have the files of the old one. */
class Releases {
  /** Features add what a reload would spoil, such as a battle that the player watches. */
  readonly obstacles: (() => boolean)[] = [];
  /** Features add games that always end. The reload waits as long as they take. */
  readonly games: (() => boolean)[] = [];
  /** Features add what plays on without the player, maybe for hours. The reload waits until the player is back. */
  readonly autoPlays: (() => boolean)[] = [];
  /** The browser keeps it until the tab closes. */
  private readonly session = new SafeStorage(() => globalThis.sessionStorage);
  private isFollowing = false;
  private touchTime = 0;
  /** Time when the last panel opened. */
  private panelTime = 0;
  /** Time since which a reload has waited for a calm moment. */
  private waitStart = 0;
  /** Time when there was no obstacle last. */
  private freeTime = 0;

  /** To be called once, before any other file loads. */
  watch(): void {
    page.followRelease = () => void this.follow();
    engine.touches.watchAll(() => {
      this.touchTime = clock.now();
    });
    UIMgr.Ins.addListener(UIEventType.Open, (_, [, layer]) => {
      if (layer === UILayerType.View) this.panelTime = clock.now();
    });
  }

  /** Reloads the page if a newer release has replaced it, as soon as that doesn't disturb the player. */
  async follow(): Promise<void> {
    if (this.isFollowing) return;
    this.isFollowing = true;
    try {
      if (!(await isReplaced())) return;
      const { time, pause } = this.lastReload();
      const now = clock.now();
      if (time <= now) await wait(time + pause - now);
      if (this.isDisturbing()) PopMgr.Ins.show(i18n('新版本来了，马上更新'));
      this.beginWait();
      do {
        while (this.mustWait()) await wait(CHECK_INTERVAL);
        // Without a connection, a reload would end the game.
        if (!(await isReplaced())) return;
        // The player may have begun something, such as a payment, while the server was asked.
      } while (this.mustWait());
      this.reload();
    } finally {
      this.isFollowing = false;
    }
  }

  private beginWait(): void {
    this.waitStart = clock.now();
    this.freeTime = this.waitStart;
  }

  private mustWait(): boolean {
    const isInGame = UIMgr.Ins.isOpen('MainView');
    // A hidden page only reloads when it shows again, as browsers run hidden pages too slowly to start the game.
    if (document.hidden || (isInGame && (this.playsAlone || this.games.some(isTrue)))) {
      this.beginWait();
      return true;
    }
    const now = clock.now();
    if (isInGame && this.obstacles.some(isTrue)) return now < this.freeTime + MAX_DELAY;
    this.freeTime = now;
    return now < this.waitStart + MAX_DELAY && this.isDisturbing();
  }

  private isDisturbing(): boolean {
    if (document.activeElement?.matches('input, textarea')) return true;
    if (!UIMgr.Ins.isOpen('MainView')) return false;
    const calmTime = UIMgr.Ins.getTopView(UILayerType.View) ? PANEL_CALM_TIME : CALM_TIME;
    const activeTime = Math.max(this.touchTime, this.panelTime);
    return (
      clock.now() < activeTime + calmTime ||
      [...this.obstacles, ...this.games, ...this.autoPlays].some(isTrue)
    );
  }

  private get playsAlone(): boolean {
    return clock.now() > this.touchTime + ABSENCE && this.autoPlays.some(isTrue);
  }

  private reload(): void {
    const { time, pause } = this.lastReload();
    const now = clock.now();
    const next = now < time + 2 * pause + MAX_DELAY ? 2 * pause : MIN_PAUSE;
    // Otherwise the page could reload for ever.
    if (this.session.setItem(RELOAD_KEY, `${now} ${next}`)) reloadPage();
    else LogMgr.logWarning('There is a newer release, but the page may not reload itself');
  }

  private lastReload(): { time: number; pause: number } {
    const [time, pause = 0] = (this.session.getItem(RELOAD_KEY) ?? '').split(' ').map(Number);
    return { time, pause };
  }
}

export const releases = new Releases();

/** Asks the server in the same way as a reload does, so that both get the same page. */
async function isReplaced(): Promise<boolean> {
  const { release } = globalThis.document?.documentElement?.dataset ?? {};
  if (!release) return false;
  try {
    const reply = await fetch(pageAddress(), { cache: 'no-cache', signal: abortAfter(PAGE_TIMEOUT) });
    const [, latest = release] = MARK.exec(await reply.text()) ?? [];
    return latest !== release;
  } catch {
    return false;
  }
}

const isTrue = (condition: () => boolean) => condition();
const wait = (ms: number) => new Promise<void>((done) => void clock.after(ms / 1000, done));
