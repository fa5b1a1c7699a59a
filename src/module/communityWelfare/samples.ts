import { samples } from '#framework/view/samples';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ClubRecord, ClubTask } from '#module/activity/gameClub';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import * as views from './views';

const diamonds = (num: number) => [[EntityType.EEntityTypeMoney, 1, num]] as const;

function storeActivity(code: number, tasks: readonly ClubTask[], records: readonly ClubRecord[]): void {
  ActivityModule.Ins.setInfo(code, { code, config: JSON.stringify([0, tasks]) });
  ActivityModule.Ins.setData(code, { tasks: records });
}

/** Stores the club's activity as it is after a few days. */
function storeClub(): void {
  const visits = Array.from(
    { length: 10 },
    (_, i): ClubTask => [10 + i, [i + 1], diamonds(20 + 10 * i), TaskDeed.ActivityGameCommunitySignIn],
  );
  const visit = { taskSubType: TaskDeed.ActivityGameCommunitySignIn, key: 4, dt: 1 };
  storeActivity(
    ActivityType.GameCommunityTask,
    [
      [1, [1], diamonds(100), TaskDeed.ActivityGameCommunitySubscribe],
      ...visits,
      [30, [1], diamonds(30), TaskDeed.ActivityGameCommunityPost],
      [31, [3], diamonds(20), TaskDeed.ActivityGameCommunityLike],
      [32, [1], diamonds(20), TaskDeed.ActivityGameCommunityComment],
    ],
    [
      { taskSubType: TaskDeed.ActivityGameCommunitySubscribe, key: 1 },
      ...[10, 11].map((code) => ({ ...visit, code, targeted: 1 })),
      { taskSubType: TaskDeed.ActivityGameCommunityPost, key: 1 },
      { taskSubType: TaskDeed.ActivityGameCommunityLike, key: 2 },
      { taskSubType: TaskDeed.ActivityGameCommunityComment, key: 1, code: 32, targeted: 1 },
    ],
  );
}

const live = {
  toAccount: () => {},
};

export default samples(views, {
  CommunityWelfareEntrance: storeClub,
  CommunityWelfareGameClub: storeClub,
  CommunityWelfareGameSign: storeClub,
  CommunityWelfareGameTask: storeClub,
  LiveSteamGameInfo: () => live,
  LiveSteamGameOffice: () => live,
  LiveSteamGameTask: () => {
    const deed = TaskDeed.LiveStateDuration;
    storeActivity(
      ActivityType.LiveTask,
      [30, 60, 120].map((minutes, i) => [i + 1, [minutes], diamonds(50 + 50 * i), deed]),
      [{ taskSubType: deed, key: 45 }],
    );
    return live;
  },
});
