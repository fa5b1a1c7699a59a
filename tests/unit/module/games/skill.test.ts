import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { engine } from '#engine/Engine';
import { app } from '#engine/host/App';
import { storage } from '#engine/host/storage';
import { TouchType } from '#engine/input/EventTouch';
import { runFrame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { failAll } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { MGFlyBirdMainComponent } from '#module/games/bird/MGFlyBirdMainComponent';
import { ActView71, ActView337EndView, ActView3071, FlyMoonView } from '#module/games/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { RandomUtils } from '#runtime/RandomUtils';
import { activities } from '#server/game/activities/activity';
import '#server/game/activities/games/BirdieJump';
import '#server/game/activities/games/MoonGifts';
import '#server/game/activities/games/UltimateJump';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const store = ActivityModule.Ins;
let line: FakeLine;

/** A random source with a fixed seed, so that runs can be compared. */
function seededRandom(): () => number {
  let state = 7;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

const reports = () =>
  line
    .requests('DoCommonOperation')
    .map(([, message]) => JSON.parse((message as { jsonArgs: string }).jsonArgs).grade);

async function open(
  code: ActivityType,
  view: typeof ActView71 | typeof ActView3071 | typeof FlyMoonView,
): Promise<void> {
  runActivity(code, activities.get(code)?.config, {});
  await show(view, { activityCode: code });
}

beforeAll(() => {
  openStage();
  store.onLoad();
});
beforeEach(() => {
  line = new FakeLine();
  RandomUtils.random = seededRandom();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  // Otherwise the next test would report these runs again.
  for (const [, , args] of line.sent) failAll(args, { reason: 'refused', err: 1 });
  await clock.advance(1000);
  vi.restoreAllMocks();
  RandomUtils.random = Math.random;
});

it('a tap right after the end of a game doesn’t close its result', async () => {
  await show(ActView337EndView, { num: 3 });
  const isOpenAfterTap = () => {
    find('veil').emit(TouchType.TOUCH_END);
    return UIMgr.Ins.isOpen(ActView337EndView);
  };
  expect(isOpenAfterTap()).toBe(true);
  await clock.advance(700);
  expect(isOpenAfterTap()).toBe(false);
});

describe('the bird', () => {
  const touch = () =>
    find('touchArea')
      .getComponent(GameButton)
      ?.dispatchEvent(BtnEventType.OnTouchStart, {} as never);
  const trunks = () => find('birdStage').children.filter(({ name }) => name === 'obstacle');

  /** Flaps if the bird is below the middle of the next gap. */
  function flapIfLow(): void {
    const bird = find('bird');
    const ahead = trunks().filter(({ x, scaleY }) => scaleY > 0 && x > bird.x - 90 && x < 400);
    const next = ahead.sort((a, b) => a.x - b.x)[0];
    const middle = next ? next.y + next.height + 145 : 0;
    if (bird.y < middle - 50) touch();
  }

  /** Plays for some seconds. Returns the bird's heights at each 60th of a second. */
  function fly(rate: number, seconds: number): number[] {
    const samples: number[] = [];
    for (let frame = 0; frame < seconds * rate; frame++) {
      if (frame % (rate / 60) === 0) {
        samples.push(Math.round(find('bird').y * 100));
        flapIfLow();
      }
      runFrame(1 / rate);
    }
    return samples;
  }

  it('flies the same at 60 and at 120 frames a second, up to the last reward', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    const slow = fly(60, 110);
    expect(Number(textOf('lb_curGrade'))).toBeGreaterThanOrEqual(50);
    expect(reports()).toEqual([]);
    UIMgr.Ins.close(ActView3071);
    RandomUtils.random = seededRandom();
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    expect(fly(120, 110)).toEqual(slow);
  });

  it.each([
    ['after a call', () => app.setHidden(true)],
    ['after the phone was turned', () => engine.resize(720, 1280)],
  ])('waits for a tap %s', async (_, interrupt) => {
    await open(ActivityType.BirdieJump, ActView3071);
    const game = find('gp_game').getComponent(MGFlyBirdMainComponent)!;
    game.startGame();
    fly(60, 1);
    const { y } = find('bird');
    interrupt();
    app.setHidden(false);
    for (let frame = 0; frame < 300; frame++) runFrame(1 / 60);
    expect(find('bird').y).toBe(y);
    touch();
    runFrame(1 / 60);
    expect(find('bird').y).toBeGreaterThan(y);
  });

  it('reports a run once, and again if the server doesn’t know it after a lost answer', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    store.setData(ActivityType.BirdieJump, { hGrade: 1 });
    expect(Number(textOf('lb_curGrade')), 'new data leave the run alone').toBeGreaterThan(0);
    const grade = Number(textOf('lb_curGrade'));
    for (let frame = 0; frame < 300; frame++) runFrame(1 / 60);
    expect(reports()).toEqual([grade]);
    expect(find('intro').active).toBe(false);
    loseAnswer(line.sent.at(-1)?.[2]);
    expect(find('intro').active).toBe(true);
    expect(textOf('lb_curGrade')).toBe('0');
    // The connection is back, and the server doesn't know the run.
    store.setData(ActivityType.BirdieJump, { hGrade: grade - 1 });
    expect(reports()).toEqual([grade, grade]);
    loseAnswer(line.sent.at(-1)?.[2], 'closed');
    store.setData(ActivityType.BirdieJump, { hGrade: grade });
    expect(reports(), 'the server knows the run').toEqual([grade, grade]);
  });

  it('reports an unanswered run again also if the player has closed the page meanwhile', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    UIMgr.Ins.close(ActView3071);
    const [grade] = reports();
    failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'closed' });
    store.setData(ActivityType.BirdieJump, { hGrade: 0 });
    expect(reports(), 'other stores still load').toEqual([grade]);
    LostAnswers.Ins.onReloaded();
    expect(reports()).toEqual([grade, grade]);
    failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'refused', err: 1 });
  });

  it('reports an unanswered run also after a restart of the game', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    UIMgr.Ins.close(ActView3071);
    const [grade] = reports();
    loseAnswer(line.sent.at(-1)?.[2], 'closed');
    UIMgr.Ins.clearInstanceCacheStore();
    line = new FakeLine();
    await open(ActivityType.BirdieJump, ActView3071);
    expect(reports()).toEqual([grade]);
    failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'refused', err: 1 });
  });

  it('reports a run that ended with the page, as the phone threw it away during a call', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    const grade = Number(textOf('lb_curGrade'));
    app.setHidden(true);
    // What the old screen does from now on never happens on the phone.
    const writes = [
      vi.spyOn(storage, 'setItem').mockReturnValue(true),
      vi.spyOn(storage, 'removeItem').mockReturnValue(),
    ];
    UIMgr.Ins.close(ActView3071);
    failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'refused', err: 1 });
    UIMgr.Ins.clearInstanceCacheStore();
    for (const write of writes) write.mockRestore();
    app.setHidden(false);
    line = new FakeLine();
    await open(ActivityType.BirdieJump, ActView3071);
    expect(reports()).toEqual([grade]);
  });

  it('doesn’t report an unanswered run of the last time when the activity returns', async () => {
    const code = ActivityType.BirdieJump;
    await open(code, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    UIMgr.Ins.close(ActView3071);
    loseAnswer(line.sent.at(-1)?.[2], 'closed');
    line = new FakeLine();
    const { config } = store.getInfo(code) ?? {};
    store.setInfo(code, { code, endDt: 4.1e9, config });
    store.setData(code, {});
    await show(ActView3071, { activityCode: code });
    expect(reports()).toEqual([]);
  });

  it('doesn’t report an unanswered run on the next day, as the server may have rewarded it before midnight', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    UIMgr.Ins.close(ActView3071);
    loseAnswer(line.sent.at(-1)?.[2], 'closed');
    line = new FakeLine();
    const tomorrow = ServerClock.Ins.serverTime(false) + DAY;
    vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(tomorrow);
    store.setData(ActivityType.BirdieJump, { hGrade: 0 });
    expect(reports()).toEqual([]);
  });

  it('reports only the better of two runs when the first report was lost', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    const play = (seconds: number) => {
      tap('btn_begin');
      fly(60, seconds);
      const grade = Number(textOf('lb_curGrade'));
      // The connection is back while the bird still flies.
      store.setData(ActivityType.BirdieJump, { hGrade: 0 });
      for (let frame = 0; frame < 300; frame++) runFrame(1 / 60);
      return grade;
    };
    const best = play(12);
    loseAnswer(line.sent.at(-1)?.[2]);
    expect(play(6)).toBeLessThan(best);
    expect(reports()).toEqual([best, best]);
    line.receive(new DoCommonOperationR_Activity_S2C(), {}, line.sent.at(-1)?.[2] ?? []);
    store.setData(ActivityType.BirdieJump, { hGrade: best });
    expect(reports()).toEqual([best, best]);
  });

  it('ends and reports the run when the player closes the screen', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    fly(60, 8);
    const grade = Number(textOf('lb_curGrade'));
    UIMgr.Ins.close(ActView3071);
    expect(reports()).toEqual([grade]);
    // Its answer doesn't disturb the next run.
    await open(ActivityType.BirdieJump, ActView3071);
    tap('btn_begin');
    line.receive(new DoCommonOperationR_Activity_S2C(), {}, line.sent.at(-1)?.[2] ?? []);
    expect(UIMgr.Ins.isOpen(ActView337EndView)).toBe(false);
  });

  it('reports a run just before the activity ends, as later the server would refuse it', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    store.getInfo(ActivityType.BirdieJump)!.endDt = TimerManager.getServerTime() + 25;
    // The bird flies straight on, through all trunks.
    Object.assign(find('gp_game').getComponent(MGFlyBirdMainComponent)!, { life: 99, gravity: 0 });
    tap('btn_begin');
    await clock.advance(20_000);
    expect(reports()).toEqual([]);
    await clock.advance(4000);
    expect(reports()).toEqual([expect.any(Number)]);
    expect(reports()[0]).toBeGreaterThan(5);
  });

  it('isn’t cut off when all data are loaded anew during a run, as at midnight', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    Object.assign(find('gp_game').getComponent(MGFlyBirdMainComponent)!, { life: 99, gravity: 0 });
    tap('btn_begin');
    await clock.advance(10_000);
    store.onUpdateData();
    await clock.advance(3000);
    expect(reports()).toEqual([]);
  });

  it('limits the step of a long frame, and counts each trunk once', async () => {
    await open(ActivityType.BirdieJump, ActView3071);
    const game = find('gp_game').getComponent(MGFlyBirdMainComponent)!;
    Object.assign(game, { life: 3, gravity: 0, minHeight: 700, obstacleSpacingY: 100, offectX: 10 });
    game.resetGame();
    game.startGame();
    runFrame(5);
    expect(game.getFlyedDistance()).toBeCloseTo(4 * 3.2);
    for (let frame = 0; frame < 170; frame++) runFrame(1 / 60);
    expect([game.getCurLife(), game.getFlyCount()], 'the lower trunk of the first pair').toEqual([2, 0]);
    for (let frame = 0; frame < 60; frame++) runFrame(1 / 60);
    expect(game.getFlyCount(), 'each trunk of the pair counts').toBe(2);
  });
});

it('throws at the moon end after three misses, the same at 60 and at 120 frames a second', async () => {
  const runs: number[][] = [];
  for (const rate of [60, 120]) {
    await open(ActivityType.FairyFlying, FlyMoonView);
    tap('btn_begin');
    const samples: number[] = [];
    for (let step = 0; step < 60 * 40 && !reports().length; step++) {
      // Throws at a fixed interval.
      if (step % 37 === 0) find('moonSky').emit(TouchType.TOUCH_START, {});
      for (let frame = 0; frame < rate / 60; frame++) runFrame(1 / rate);
      samples.push(Math.round(find('moon').x * 10));
    }
    const hearts = find('lives').children.filter(({ opacity }) => opacity === 255);
    expect([reports(), hearts.length]).toEqual([[Number(textOf('lb_curGrade'))], 0]);
    runs.push([...reports(), ...samples]);
    failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'refused', err: 1 });
    line.sent.length = 0;
    UIMgr.Ins.close(FlyMoonView);
  }
  expect(runs[1]).toEqual(runs[0]);
  expect(runs[0][0]).toBeGreaterThan(0);
});

describe('the jumper', () => {
  let now = 0;
  const press = (type: TouchType, time = now, id = 1) => find('jumpGameView').emit(type, { id, time });
  const run = (seconds: number, rate = 60) => {
    for (let frame = 0; frame < Math.round(seconds * rate); frame++) runFrame(1 / rate);
    now += seconds;
  };
  const middleOf = (block: Node) => {
    const mid = block.find('mid')!;
    return { x: block.x + mid.x, y: block.y + (mid.y * 0.9) / 0.85 };
  };

  /** Presses as long as a jump to the middle of the next block takes, and `excess` seconds longer. */
  function jump(rate: number, excess = 0): void {
    const { position } = find('hero');
    const next = find('blockParent').children.at(-1)!;
    const goal = middleOf(next);
    const isIce = next.name === 'block_8';
    // The hero sinks while the player presses.
    let seconds = 0;
    for (let i = 0; i < 20; i++) {
      const sunk = (Math.min(seconds, 1.2) / 8) * 240;
      seconds = Math.hypot(goal.x - position.x, goal.y - position.y + sunk) / 500 - (isIce ? 0.05 : 0);
    }
    const end = now + seconds + excess;
    press(TouchType.TOUCH_START);
    run(seconds + excess, rate);
    press(TouchType.TOUCH_END, end);
    run(2, rate);
  }

  it('jumps the same at 60 and at 120 frames a second, up to the last reward', async () => {
    const scores: number[][] = [];
    for (const rate of [60, 120]) {
      RandomUtils.random = seededRandom();
      await open(ActivityType.UltimateJump, ActView71);
      tap('BtnStart');
      run(1, rate);
      const samples: number[] = [];
      for (let jumps = 0; jumps < 45; jumps++) {
        jump(rate);
        samples.push(Number(textOf('curScoreLb')));
      }
      expect(samples.at(-1)).toBeGreaterThanOrEqual(100);
      scores.push(samples);
      UIMgr.Ins.close(ActView71);
    }
    expect(scores[1]).toEqual(scores[0]);
  });

  it('obeys another finger while a thumb rests on the field', async () => {
    await open(ActivityType.UltimateJump, ActView71);
    tap('BtnStart');
    run(1);
    const thumb = 2;
    press(TouchType.TOUCH_START, now, thumb);
    run(2);
    jump(60);
    press(TouchType.TOUCH_END, now, thumb);
    run(2);
    const afterFirst = Number(textOf('curScoreLb'));
    jump(60);
    expect([afterFirst > 0, Number(textOf('curScoreLb')) > afterFirst]).toEqual([true, true]);
    UIMgr.Ins.close(ActView71);
  });

  it('stays on its block when the touch is cancelled, and falls when a jump is too long', async () => {
    await open(ActivityType.UltimateJump, ActView71);
    press(TouchType.TOUCH_START);
    run(0.5);
    expect(find('powerLine').width, 'before the start').toBe(0);
    tap('BtnStart');
    run(1);
    const { position } = find('hero');
    press(TouchType.TOUCH_START);
    run(0.4);
    expect(find('hero').y).toBeLessThan(position.y);
    press(TouchType.TOUCH_CANCEL);
    run(1);
    expect([find('hero').position, find('powerLine').width]).toEqual([position, 0]);

    jump(60);
    expect(textOf('curScoreLb')).toBe('2');
    store.setData(ActivityType.UltimateJump, { hGrade: 1 });
    jump(60, 0.4);
    expect(reports()).toEqual([2]);
    store.setData(ActivityType.UltimateJump, { hGrade: 1 });
    press(TouchType.TOUCH_START);
    run(0.3);
    expect(find('powerLine').width, 'the run is over').toBe(0);
    const [, , args = []] = line.sent.at(-1) ?? [];
    line.receive(new DoCommonOperationR_Activity_S2C(), {}, args);
    expect(UIMgr.Ins.isOpen(ActView337EndView)).toBe(true);
    expect(find('game_info').active).toBe(true);
  });
});
