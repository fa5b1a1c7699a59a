import { REWARD_STATUS } from '#core/constant/gameCodes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { type ClubGoal, type ClubRecord, readGoal } from '#module/activity/gameClub';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clubTasks } from '#rules/activities/clubTasks';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';

const { GameCommunityTask, LiveTask } = ActivityType;
const { AVAILABLE } = REWARD_STATUS;
const { ActivityGameCommunitySignIn: Visit, ActivityGameCommunitySubscribe: Follow } = TaskDeed;

/** Rewards for taking part in the community around the game, and for streaming the game. */
@MVCRegister
export class CommunityWelfareModule extends BaseModule {
  static get Ins(): CommunityWelfareModule {
    return single(CommunityWelfareModule);
  }

  /** Whether the player is streaming the game. Each ping sends it to the server. */
  isSteaming = false;

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    const { COMMUNITY_WELFARE_ENTRANCE, COMMUNITY_WELFARE_SIGN, COMMUNITY_WELFARE_TASK } = NoticeType;
    const live = NoticeType.LIVE_STEAM_ENTRANCE;
    notices.setChildType(COMMUNITY_WELFARE_ENTRANCE, [COMMUNITY_WELFARE_SIGN, COMMUNITY_WELFARE_TASK]);
    notices.registerCB(COMMUNITY_WELFARE_SIGN, () => this.canVisit() || this.canClaim(this.visits), this);
    notices.registerCB(COMMUNITY_WELFARE_TASK, () => this.canClaim(this.posts), this);
    notices.registerCB(live, () => this.canClaim(this.streams), this);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, (code) => {
      if (code === LiveTask) notices.updateNotice(live);
      if (code !== GameCommunityTask) return;
      notices.updateNotice(COMMUNITY_WELFARE_SIGN);
      notices.updateNotice(COMMUNITY_WELFARE_TASK);
    });
  }

  override onExitGame(): void {
    this.isSteaming = false;
  }

  /** Goal of following the club; undefined while the activity doesn't run. */
  get follow(): ClubGoal | undefined {
    return this.goalsOf(GameCommunityTask)?.find(({ deed }) => deed === Follow);
  }

  /** Goals for visiting the club on a number of days. */
  get visits(): ClubGoal[] | undefined {
    return this.goalsOf(GameCommunityTask)?.filter(({ deed }) => deed === Visit);
  }

  /** Tasks in the club: writing, liking and commenting on posts. */
  get posts(): ClubGoal[] | undefined {
    return this.goalsOf(GameCommunityTask)?.filter(({ deed }) => deed !== Visit && deed !== Follow);
  }

  /** Goals for streaming the game. */
  get streams(): ClubGoal[] | undefined {
    return this.goalsOf(LiveTask);
  }

  /** Number of days on which the player has visited the club. */
  get visitDays(): number {
    return this.recordsOf(GameCommunityTask)?.findLast(isVisit)?.key ?? 0;
  }

  claim(code: number, task: number): void {
    ActivityModule.Ins.getCommonReward({ code, jsonArgs: JSON.stringify({ code: task }) });
  }

  private goalsOf(activity: number): ClubGoal[] | undefined {
    const records = this.recordsOf(activity);
    if (!records) return undefined;
    const { tasks } = clubTasks.config(ActivityModule.Ins.lastInfo(activity)?.config);
    return tasks.map((task) => readGoal(task, records));
  }

  private recordsOf(activity: number): readonly ClubRecord[] | undefined {
    const data = ActivityModule.Ins.lastData<{ tasks?: readonly ClubRecord[] }>(activity);
    return ActivityModule.Ins.lastInfo(activity) && data ? (data.tasks ?? []) : undefined;
  }

  private canVisit(): boolean {
    const isOpen = (record: ClubRecord) => isVisit(record) && !record.targeted && !record.dt;
    return Boolean(this.visits?.length && this.recordsOf(GameCommunityTask)?.some(isOpen));
  }

  private canClaim(goals: readonly ClubGoal[] | undefined): boolean {
    return goals?.some(({ status }) => status === AVAILABLE) ?? false;
  }
}

const isVisit = ({ taskSubType }: ClubRecord) => taskSubType === Visit;
