import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonModule } from '#module/common/CommonModule';
import { OrderCommendType } from '#module/common/OrderCommands';
import { StoryMgr, StoryMgrEventType } from '#module/story/StoryMgr';
import { StoryModule } from '#module/story/StoryModule';
import { forgetSingles } from '#runtime/single';
import { muteLog } from '../../muteLog';

let stories: StoryMgr;
let ended: unknown[];
let canOpen: boolean;
let finishLoading: (error: unknown, asset?: JsonAsset) => void;

beforeEach(() => {
  forgetSingles();
  muteLog();
  vi.spyOn(MomentMgr.Ins, 'show').mockImplementation((_, { data, onLost }) => {
    if (canOpen) data?.();
    else onLost?.();
  });
  canOpen = true;
  vi.spyOn(ResourceManager.sInstance, 'load').mockImplementation(((
    _path: string,
    _type: unknown,
    done: never,
  ) => {
    finishLoading = done;
    return 1;
  }) as never);
  stories = StoryMgr.Ins;
  ended = [];
  stories.addListener(StoryMgrEventType.StoryEnd, (_, [story]) => ended.push(story));
});
afterEach(() => vi.restoreAllMocks());

const storyData = () => new JsonAsset({});

it('a story whose data fail to load ends, and the next one loads them again', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  stories.playStory(100);
  finishLoading(new Error('lost'));
  expect(ended).toEqual([100]);
  stories.playStory(200);
  finishLoading(undefined, storyData());
  expect([stories.curStoryId, ended]).toEqual([200, [100]]);
});

it('a story ends if its screen can’t open, and when that closes', () => {
  canOpen = false;
  stories.playStory(90);
  finishLoading(undefined, storyData());
  expect([stories.isUnderway(90), ended.splice(0)]).toEqual([false, [90]]);
  canOpen = true;
  stories.playStory(100);
  UIMgr.Ins.dispatchEvent(UIEventType.Close, 'StoryView');
  expect([stories.curStoryId, ended]).toEqual([0, [100]]);
});

it('a story doesn’t start after a change of screens, and can be requested again', () => {
  let mainScreen = 'field';
  vi.spyOn(UIMgr.Ins, 'place', 'get').mockImplementation(() => ({
    covers: [],
    front: undefined,
    mainScreen,
  }));
  stories.playStory(100);
  mainScreen = 'heroes';
  finishLoading(undefined, storyData());
  expect([stories.isUnderway(100), ended]).toEqual([false, []]);
  let isDue = false;
  stories.playStory(100, () => isDue);
  expect([stories.isUnderway(100), ended]).toEqual([false, []]);
  isDue = true;
  stories.playStory(100, () => isDue);
  expect(stories.curStoryId).toBe(100);
});

it('what waits after a reward shows when a story has ended, but not in a battle', () => {
  const shown = vi.fn();
  const command = { order: 1, judgeFunc: () => true, commendFunc: shown };
  CommonModule.Ins.addOrderCommend(OrderCommendType.OnRewardGet, command);
  StoryModule.Ins.onEnterGame();
  const inBattle = vi.spyOn(BattleMgr.Ins, 'isInBattle').mockReturnValue(true);
  stories.dispatchEvent(StoryMgrEventType.StoryEnd, 100);
  expect(shown).not.toHaveBeenCalled();
  inBattle.mockReturnValue(false);
  stories.dispatchEvent(StoryMgrEventType.StoryEnd, 100);
  expect(shown).toHaveBeenCalledOnce();
});
