import { TIMEOUT } from './GameHost';
import type { Player } from './Player';

/**
 * Starts the bird's game and plays it until the bird has passed a number of trunks, then lets it fall. Reads the
 * positions of bird and trunks from the scene, and touches the page.
 */
export async function flyPast(player: Player, trunks: number): Promise<void> {
  const begin = 'ActView3071/btn_begin';
  await player.find(begin, TIMEOUT);
  // The bird falls from the start on, and a busy machine can delay the test and the display. So this waits in the page
  // for the start, then acts in each frame of the game.
  const play = (trunks: number) =>
    new Promise<void>((done) => {
      const canvas = document.querySelector('canvas')!;
      const touch = (type: string) =>
        canvas.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX: 360, clientY: 700 }));
      const { root } = game.engine;
      let hasBegun = false;
      const stop = game.clock.onFrame(() => {
        const isWaiting = root.find('intro')!.active;
        if (isWaiting && !hasBegun) return;
        // After its click, `tap` asks whether the latest touch has arrived, which may be one of these by then.
        if (!hasBegun) game.aim('ActView3071/touchArea');
        hasBegun = true;
        if (isWaiting || Number(game.see('lb_curGrade')?.text) >= trunks) {
          stop();
          done();
          return;
        }
        const bird = root.find('bird')!;
        const lower = root
          .find('birdStage')!
          .children.filter(({ name, scaleY }) => name === 'obstacle' && scaleY > 0);
        const [next] = lower.filter(({ x }) => x > bird.x - 90 && x < 400).sort((a, b) => a.x - b.x);
        if (bird.y >= (next ? next.y + next.height + 145 : 0) - 50) return;
        touch('pointerdown');
        touch('pointerup');
      });
    });
  await Promise.all([player.run(play, trunks), player.tap(begin)]);
}

/**
 * Starts the jumping game and plays it until it has a number of points, then jumps beside the next block. The time of
 * each press follows from the distance to the next block.
 */
export async function jumpFor(player: Player, points: number): Promise<void> {
  await player.tap('ActView71/BtnStart', TIMEOUT);
  await player.page.mouse.move(360, 700);
  await player.run(async (points) => {
    const canvas = document.querySelector('canvas')!;
    /** The game measures a press by the times of its events. On a busy machine, a timer would end it too late. */
    const touch = (type: string, time: number) => {
      const event = new PointerEvent(type, { pointerId: 1, clientX: 360, clientY: 700 });
      canvas.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: time }));
    };
    const wait = (seconds: number) => new Promise((done) => setTimeout(done, seconds * 1000));
    const { root } = game.engine;
    const grade = () => Number(game.see('curScoreLb')?.text);
    const hold = async (seconds: number) => {
      const start = performance.now();
      touch('pointerdown', start);
      await wait(seconds);
      touch('pointerup', start + seconds * 1000);
    };
    await wait(0.6);
    while (grade() < points) {
      const [hero, next] = [root.find('hero')!, root.find('blockParent')!.children.at(-1)!];
      const middle = next.y + ((next.find('mid')?.y ?? 0) * 0.9) / 0.85;
      let seconds = 0;
      // The hero sinks while the press lasts, so the distance depends on the time, and the time on the distance.
      for (let i = 0; i < 20; i++)
        seconds = Math.hypot(next.x - hero.x, middle - hero.y + 30 * Math.min(seconds, 1.2)) / 500;
      const before = grade();
      await hold(seconds - (next.name === 'block_8' ? 0.05 : 0));
      // The hero lands on the next block, falls, or has stayed on the same one.
      const isOver = () => root.find('game_info')?.active;
      const end = performance.now() + 3000;
      while (grade() === before && !isOver() && performance.now() < end) await wait(0.02);
      if (isOver()) return;
      // The next block appears, and the view scrolls to it.
      await wait(0.4);
      const world = root.find('world')!;
      for (let still = 0, x = Number.NaN; still < 6; x = world.x) {
        await new Promise(requestAnimationFrame);
        still = x === world.x ? still + 1 : 0;
      }
    }
    await hold(1.5);
  }, points);
}
