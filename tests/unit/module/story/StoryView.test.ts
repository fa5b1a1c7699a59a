import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { StorySubLO } from '#config/table/guide';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { StoryBTDataLoader } from '#module/story/StoryBTDataLoader';
import { StoryMgr } from '#module/story/StoryMgr';
import { StoryView } from '#module/story/views';
import { PlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { fillTable } from '../../config/fillTable';
import { find, openStage, root, show, tap, textOf } from '../common/view/stage';

const LINES = ['Is %name% here? %name%!', 'No.'];
fillTable(
  StorySubLO,
  LINES.map((content, place) => ({
    id: place + 1,
    npcName: ['owl', 'bear'][place],
    content,
    flipX: place + 1,
  })),
);

const stop = vi.fn();
const openStory = async (storyID: number) => {
  await show(StoryView, { storyID }, UILayerType.Story);
  await clock.advance(400);
};

beforeEach(() => {
  openStage();
  stop.mockClear();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  vi.spyOn(StoryMgr.Ins, 'stopStory').mockImplementation(() => {
    stop();
    UIMgr.Ins.close(StoryView);
  });
  PlayerModule.Ins.onPlayerInfoPush(
    Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: 7, name: '$&' }),
  );
  StoryBTDataLoader.Ins.takeScenes({ 5: [1, 2] });
});
afterEach(async () => {
  UIMgr.Ins.close(StoryView);
  await clock.advance(500);
  vi.restoreAllMocks();
});

it('a tap completes a line, the next one shows another line, and the last one ends the story once', async () => {
  await openStory(5);
  const [first, second] = ['Is $& here? %name%!', 'No.'];
  expect(first.startsWith(textOf('lb_content'))).toBe(true);
  expect([textOf('lb_nameA'), textOf('lb_nameB')]).toEqual(['owl', '']);
  tap('dialogue');
  expect(textOf('lb_content')).toBe(first);
  tap('dialogue');
  await clock.advance(1000);
  expect([textOf('lb_content'), textOf('lb_nameA'), textOf('lb_nameB')]).toEqual([second, '', 'bear']);
  tap('dialogue');
  tap('dialogue');
  expect(stop).not.toHaveBeenCalled();
  await clock.advance(1000);
  expect(stop).toHaveBeenCalledOnce();
});

it('a story ends by itself without any taps', async () => {
  await openStory(5);
  await clock.advance(3000);
  expect([textOf('lb_content'), stop.mock.calls.length]).toEqual(['Is $& here? %name%!', 0]);
  await clock.advance(12_000);
  expect(stop).toHaveBeenCalledOnce();
});

it('the skip button ends the story at once', async () => {
  await openStory(5);
  tap('skip_text');
  expect(stop).toHaveBeenCalledOnce();
  await clock.advance(2000);
  expect([stop.mock.calls.length, UIMgr.Ins.isOpen(StoryView)]).toEqual([1, false]);
});

it('a story without a scene ends', async () => {
  await openStory(6);
  expect(stop).toHaveBeenCalledOnce();
});

it('the dialogue ignores taps while it opens', async () => {
  await show(StoryView, { storyID: 5 }, UILayerType.Story);
  tap('dialogue');
  tap('dialogue');
  expect([find('lb_content').active, textOf('lb_content')]).toEqual([false, '']);
});

it('a line stays readable when the window gets lower', async () => {
  await openStory(5);
  await clock.advance(1000);
  root?.setSize(720, 900);
  await clock.advance(100);
  const box = find('bg');
  expect(box.toWorld({ x: 0, y: -box.height }).y).toBe(30 - 900 / 2);
  root?.setSize(720, 1280);
});
