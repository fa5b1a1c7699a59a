import {
  AnimationState,
  AnimationStateData,
  Physics,
  Skeleton,
  type SkeletonData,
} from '@esotericsoftware/spine-pixi-v8';
import { Texture } from 'pixi.js';
import { beforeEach, expect, it, vi } from 'vitest';
import { StandIns } from '#assets/standin/StandIns';
import { makeFigure } from '#assets/standin/skeleton/figure';
import { LogMgr } from '#runtime/LogMgr';

// No pictures can be loaded here, so that all parts have a plain texture.
beforeEach(() => {
  vi.spyOn(LogMgr, 'logWarning').mockImplementation(() => {});
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }));
});

/** Plays an animation once; returns the places of the body, frame by frame. */
function play(data: SkeletonData, name: string) {
  const skeleton = new Skeleton(data);
  const state = new AnimationState(new AnimationStateData(data));
  const { duration } = state.setAnimation(0, name, false).animation!;
  const places = [];
  for (let time = 0; time <= duration + 0.05; time += 0.02) {
    state.update(time ? 0.02 : 0);
    state.apply(skeleton);
    skeleton.updateWorldTransform(Physics.none);
    const { worldX, worldY, a, c } = skeleton.findBone('middle')!.appliedPose;
    // The runtime's world grows downwards.
    places.push({ x: worldX, y: -worldY, angle: Math.atan2(-c, a) * (180 / Math.PI) });
  }
  return { places, duration, last: places[places.length - 1] };
}

const hero = makeFigure(Texture.WHITE, undefined);
const rest = { x: 0, y: 220, angle: 0 };

it.each([
  'daiji',
  'gongji',
  'jineng',
  'jineng2',
  'jineng3',
  'jineng4',
  'shouji',
  'shengli',
  'qiao',
  'kuqi',
  'some_name_of_an_artist',
])('a hero has the animation "%s", and ends it in its place of rest', (name) => {
  expect(hero.findAnimation(name)?.name).toBe(name);
  const { places, last } = play(hero, name);
  expect(places.every(({ x, y }) => Number.isFinite(x) && Math.abs(x) < 400 && y > 100 && y < 600)).toBe(
    true,
  );
  for (const key of ['x', 'y', 'angle'] as const) expect(last[key]).toBeCloseTo(rest[key], 0);
});

it('a hero strikes to the right, is thrown back by a hit, and lies down when beaten', () => {
  expect(Math.max(...play(hero, 'gongji').places.map(({ x }) => x))).toBeGreaterThan(150);
  expect(Math.min(...play(hero, 'shouji').places.map(({ x }) => x))).toBeLessThan(-30);
  expect(Math.abs(play(hero, 'siwang').last.angle)).toBeGreaterThan(80);
});

it('an empty name is no animation', () => {
  expect(hero.findAnimation('')).toBeNull();
});

it('skeletons have the bones, skins and events that their screens use', async () => {
  const standIns = new StandIns('nowhere:');
  const journey = await standIns.skeleton('hangup/spine/LXCG_01/LXCG_01');
  expect(journey.findBone('zhujue')).not.toBeNull();
  const events: (string | null)[] = [];
  const state = new AnimationState(new AnimationStateData(journey));
  state.addListener({ event: (_, event) => events.push(event.stringValue) });
  const entry = state.setAnimation(0, 'daiji', false);
  for (let time = 0; time < 6; time += 0.05) {
    state.update(0.05);
    state.apply(new Skeleton(journey));
  }
  expect(events).toEqual(['', 'daiji', 'tanhao', 'paobu2']);
  expect(entry.animation?.duration).toBeCloseTo(5.6);

  const banner = await standIns.skeleton('resources/spine/newui/ui_dagongwancheng_01/ui_dagongwancheng_01');
  for (const bone of ['chongwu', 'juese', 'yugang', 'zi', 'tupochenggong', 'zi_lianmengshengli']) {
    expect(banner.findBone(bone)).not.toBeNull();
  }
  expect(banner.findAnimation('ui_dagongwancheng_01')!.duration).toBeCloseTo(0.45);
});

it('the angler’s float flies, dips and hangs without a jump from one animation to the next', async () => {
  const data = await new StandIns('nowhere:').skeleton('fishing/spine/common_diaoyu_01/common_diaoyu_01');
  const placesAt = (name: string, end: boolean) => {
    const skeleton = new Skeleton(data);
    const state = new AnimationState(new AnimationStateData(data));
    const { duration } = state.setAnimation(0, name, false).animation!;
    state.update(end ? duration : 0);
    state.apply(skeleton);
    skeleton.updateWorldTransform(Physics.none);
    const at = (bone: string) => {
      const { worldX, worldY } = skeleton.findBone(bone)!.appliedPose;
      return [worldX, worldY];
    };
    return { duration, places: ['float', 'rod1', 'rod2', 'line2', 'hook'].flatMap(at) };
  };
  // Animations that follow each other in play. Those that repeat follow themselves.
  const transitions = ['paogan dengdai', 'dengdai zhongyu1', 'zhongyu1 zhongyu2', 'zhongyu2 shanggou1', 'shanggou1 shanggou2', 'zhongyu2 duanxian', 'zhongyu2 taotuo', 'daiji daiji', 'dengdai dengdai', 'zhongyu2 zhongyu2', 'shanggou2 shanggou2']; // biome-ignore format: a list of pairs
  for (const transition of transitions) {
    const [from, to] = transition.split(' ');
    const [before, after] = [placesAt(from, true).places, placesAt(to, false).places];
    const jump = Math.max(...before.map((place, i) => Math.abs(place - after[i])));
    expect(jump, transition).toBeLessThan(6);
  }
  const lasting = ['daiji', 'paogan', 'zhongyu1', 'zhongyu2', 'shanggou1', 'shanggou2', 'duanxian', 'taotuo'];
  expect(lasting.map((name) => placesAt(name, true).duration.toFixed(1)).join()).toBe(
    '4.8,1.2,0.5,1.6,0.9,2.4,1.2,1.2',
  );
});
