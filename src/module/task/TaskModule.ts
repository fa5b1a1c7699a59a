import {
  DailyTaskBoxRewardLO,
  SecondAchievementTaskLO,
  TaskLO,
  WeekTaskBoxRewardLO,
} from '#config/table/tasks';
import { MAX_CLOCK_LAG } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { RequestGate } from '#extension/socket/RequestGate';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleModuleEventType } from '#module/battle/BattleModuleEventType';
import { CommonModule } from '#module/common/CommonModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import {
  DailyTask_Task_S2C,
  GetTaskInfo_Task_C2S,
  GetTaskReward_Task_C2S,
  type Task_Task_S2C,
  TaskType,
  WeekTask_Task_S2C,
} from '#proxy/proto/TaskProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { TaskProxy } from '#proxy/proxy/TaskProxy';
import { isRankTask } from '#rules/growth/tasks';
import { BaseModule } from '#runtime/BaseModule';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { PoolMgr } from '#runtime/PoolMgr';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { hearTaskServer } from './hearTaskServer';
import {
  TaskModuleEventType as TaskEvent,
  type TaskEvents,
  TaskPopType,
  TaskViewType,
} from './TaskModuleEventType';
import { Thresholds } from './Thresholds';
import { SecondAchievementInfoVO } from './Vos/SecondAchievementInfoVO';
import { TaskAchievePopInfoVo } from './Vos/TaskAchievePopInfoVo';
import { TaskVO } from './Vos/TaskVO';
import { TaskPopMsgView, TaskView } from './views';

type Tasks = Dictionary<number, TaskVO>;
type Records = List<Task_Task_S2C>;
type BoxType = TaskType.Daily | TaskType.Week;

/** Event to dispatch and red dot to update when tasks of a type have changed. */
const changeSignals = {
  [TaskType.Daily]: [TaskEvent.UpdateTaskViewByTaskRefresh, NoticeType.Task_Daily],
  [TaskType.Week]: [TaskEvent.WeekTaskListInfoUpdate, NoticeType.Task_Weekly],
  [TaskType.SecondAchievement]: [
    TaskEvent.UpdateAchievementViewByTaskRefresh,
    NoticeType.Task_SecondAchievemen,
  ],
  [TaskType.FishingDaily]: [TaskEvent.FishingDailyTaskInfoUpdate, NoticeType.FishingDailyTask],
  [TaskType.FishingGearBreakthrough]: [TaskEvent.FishingEquipTaskInfoUpdate, 0],
  [TaskType.FisherBreakthrough]: [TaskEvent.FishingLevelTaskInfoUpdate, 0],
} as const;
/** Number of daily fishing tasks. A record list of this length replaces the old tasks. */
const FISHING_ORDERS = 3;
/** Seconds until a share counts as done. The platform doesn't report whether the player has really shared. */
const SHARE_DELAY = 2;
/** First day of the week of the weekly tasks. */
const MONDAY = 1;

/** All tasks with their progress and their unclaimed rewards. */
@MVCRegister
export class TaskModule extends BaseModule<TaskEvents> {
  static get Ins(): TaskModule {
    return single(TaskModule);
  }

  /** Number of reward boxes per day, and per week. */
  static readonly BOX_NUM = 5;

  readonly taskAllInfo = new Dictionary<TaskType, Tasks>();
  secAchInfo: SecondAchievementInfoVO | undefined;
  readonly taskPopInfoQueue = new List<TaskAchievePopInfoVo>();
  private _dailyTaskInfo: DailyTask_Task_S2C | undefined;
  private _weekTask: WeekTask_Task_S2C | undefined;
  /** Toasts that wait for the end of a battle, by its type. */
  private readonly heldToasts = new Map<number, TaskAchievePopInfoVo[]>();
  private readonly thresholds = new Thresholds();
  private readonly claims = new RequestGate();
  /** For the boxes and level rewards that the points of tasks bring. */
  private readonly boxes = new RequestGate();

  override onLoad(): void {
    hearTaskServer(this);
  }

  override onEnterGame(): void {
    const { Task_Main, Task_SecondAchievemen, Task_Daily, Task_Weekly } = NoticeType;
    this.secAchInfo = new SecondAchievementInfoVO(() => {
      this.dispatchEvent(TaskEvent.UpdateAchievementInfo);
      NoticeMgr.Ins.updateNotice(Task_SecondAchievemen);
    });
    JumpMgr.Ins.addModuleJumpConfig(Feature.Task, this.openTaskView, this);
    JumpMgr.Ins.addModuleJumpConfig(Feature.TaskSecAchieve, () =>
      this.openTaskView(TaskViewType.Achievement),
    );
    NoticeMgr.Ins.setChildType(Task_Main, [Task_SecondAchievemen, Task_Daily, Task_Weekly]);
    NoticeMgr.Ins.registerCB(Task_SecondAchievemen, this.SecondAchievemenTaskRp, this, Feature.Task);
    NoticeMgr.Ins.registerCB(Task_Daily, this.checkDailyTaskRp, this, Feature.Task);
    NoticeMgr.Ins.registerCB(Task_Weekly, this.checkWeeklyTaskRp, this, Feature.Task);
    this.hear(BattleModule.Ins, BattleModuleEventType.OneBattleOver, this.releaseToasts);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.OnNewDayPush, this.beginDay);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, () => {
      if (!this._dailyTaskInfo && !this._weekTask && this.isUnlocked) this.requestAll();
    });
  }

  override onUpdateData(): void {
    this.requestAll();
  }

  override onExitGame(): void {
    // A tap on the toast would open the tasks above the login.
    UIMgr.Ins.close(TaskPopMsgView, false);
    this.taskPopInfoQueue.clear();
    this.heldToasts.clear();
    this.secAchInfo = undefined;
    this._dailyTaskInfo = undefined;
    this._weekTask = undefined;
    this.taskAllInfo.clear();
    this.thresholds.clear();
  }

  get dailyTaskInfo(): DailyTask_Task_S2C | undefined {
    return this._dailyTaskInfo;
  }
  set dailyTaskInfo(value: DailyTask_Task_S2C | undefined) {
    this._dailyTaskInfo = value;
    NoticeMgr.Ins.updateNotice(NoticeType.Task_Daily);
    this.dispatchEvent(TaskEvent.DailyTaskInfoUpdate);
  }

  get weekTask(): WeekTask_Task_S2C | undefined {
    return this._weekTask;
  }
  set weekTask(value: WeekTask_Task_S2C | undefined) {
    this._weekTask = value;
    NoticeMgr.Ins.updateNotice(NoticeType.Task_Weekly);
    this.dispatchEvent(TaskEvent.WeekTaskBaseInfoUpdate);
  }

  // --- data from the server ---

  initTaskData(tasks: Dictionary<number, { tasks: Records }>): void {
    for (const [type, list] of tasks) this.replace(type, list.tasks);
    this.thresholds.rebuild(this.tasksOf(TaskType.SecondAchievement));
  }

  /** Stores task records; without `type`, by the type in their table row. `showTip` allows toasts for reached goals. */
  update(records: Records | undefined, type?: TaskType, showTip = false): void {
    const byType = new Map<TaskType, Records>();
    for (const record of records ?? []) {
      const { code } = record;
      const taskType = type || (TaskLO.get(code) ?? SecondAchievementTaskLO.get(code))?.type;
      if (!taskType) {
        this.logWarning('找不到任务配置，任务code = ', code);
        continue;
      }
      const group = byType.get(taskType) ?? new List<Task_Task_S2C>();
      byType.set(taskType, group.add(record));
    }
    for (const [taskType, group] of byType) this.storeRecords(group, taskType, showTip);
  }

  /** Stores the records from the reply to a claim. The next achievement takes the place of a claimed one. */
  takeClaimed(records: Records, request: GetTaskReward_Task_C2S | undefined): void {
    const [next] = records;
    if (request && request.type === TaskType.SecondAchievement && next) {
      const tasks = this.tableOf(TaskType.SecondAchievement);
      const task = tasks.remove(request.code);
      if (task) {
        task.update(next, TaskType.SecondAchievement);
        tasks.add(task.code, task);
      }
    }
    this.update(records, request?.type);
    // A late reply doesn't say which reward was claimed, so all achievements are loaded again.
    if (!request) this.fetch(TaskType.SecondAchievement);
  }

  // --- requests ---

  fetch(type: TaskType, done?: () => void): void {
    this.tableOf(type);
    const request = Object.assign(new GetTaskInfo_Task_C2S(), { type });
    const onReply = ({ tasks }: { tasks: Records }) => {
      this.replace(type, tasks);
      done?.();
    };
    TaskProxy.Ins.GetTaskInfoRequest(request, [request, onReply]);
  }

  GetTaskReward(type: TaskType, code: number, showReward = true): void {
    const request = Object.assign(new GetTaskReward_Task_C2S(), { type, code });
    const send = (args: unknown[]) =>
      TaskProxy.Ins.GetTaskRewardRequest(request, [request, showReward, ...args]);
    askForGains(this.claims, send, undefined, `${type}_${code}`);
  }

  /** Claims of single tasks go first. If these were the last, the one for all would be refused, and isn't sent. */
  GetTaskAllReward(type: TaskType): void {
    const isFirst = !this.claims.asked.size;
    const send = (args: unknown[]) => TaskProxy.Ins.GetTaskAllRewardRequest({ type }, [{ type }, ...args]);
    this.claims.whenFree(() => {
      if (isFirst || this.tasksOf(type).some((task) => task.isReady)) askForGains(this.claims, send);
    }, type);
  }

  GetSecondAchievementTask(): void {
    TaskProxy.Ins.GetSecondAchievementTaskRequest([]);
  }

  GetSecondAchievementLevelReward(level: number): void {
    const send = (args: unknown[]) => TaskProxy.Ins.GetSecondAchievementLevelRewardRequest({ level }, args);
    askForGains(this.boxes, send, undefined, `level${level}`);
  }

  /** Opens all boxes that the score has reached. */
  openBoxes(type: BoxType): void {
    const pros = this.readyBoxes(type);
    if (!pros.length) return;
    const send = (args: unknown[]) => {
      if (type === TaskType.Daily) TaskProxy.Ins.ReceieveDailyTaskBoxRewardRequest({ pros, type }, args);
      else TaskProxy.Ins.ReceieveWeekTaskBoxRewardRequest({ pros, type }, args);
    };
    askForGains(this.boxes, send, undefined, type);
  }

  shareWithFriends(): void {
    SDKMgr.Ins.sdk.share({ type: 0 });
    TimeMgr.callLater(SHARE_DELAY, () => FriendProxy.Ins.FakeFriendShareRequest([]));
  }

  // --- toasts ---

  showPop(info: TaskAchievePopInfoVo): void {
    this.taskPopInfoQueue.add(info);
    UIMgr.Ins.open(TaskPopMsgView, UILayerType.PopTip);
  }

  // --- tasks and unclaimed rewards ---

  /** Tasks of a type, in the order in which the server first sent them. */
  tasksOf(type: TaskType): TaskVO[] {
    return this.taskAllInfo.get(type)?.getValues() ?? [];
  }

  getFishingDailyTask(): Tasks | undefined {
    return this.taskAllInfo.get(TaskType.FishingDaily);
  }

  /** Scores of the boxes that the player can open now. */
  readyBoxes(type: BoxType): number[] {
    const info = type === TaskType.Daily ? this._dailyTaskInfo : this._weekTask;
    if (!info) return [];
    const rows = [...(type === TaskType.Daily ? DailyTaskBoxRewardLO : WeekTaskBoxRewardLO).store];
    const opened = [...info.boxTargeted];
    return rows
      .slice(0, TaskModule.BOX_NUM)
      .map(({ progress }) => progress)
      .filter((progress) => info.exp >= progress && !opened.includes(progress));
  }

  checkDailyTaskRp(): boolean {
    return this._dailyTaskInfo !== undefined && this.hasReward(TaskType.Daily);
  }

  checkWeeklyTaskRp(): boolean {
    return this._weekTask !== undefined && this.hasReward(TaskType.Week);
  }

  SecondAchievemenTaskRp(): boolean {
    return (
      this.tasksOf(TaskType.SecondAchievement).some((task) => task.isReady) || this.checkAchievementLevelRp()
    );
  }

  checkAchievementLevelRp(): boolean {
    return this.getReceiveLevel() !== 0;
  }

  /** Lowest achievement level with an unclaimed reward, or 0. */
  getReceiveLevel(): number {
    const { level = 0, levelTargeted } = this.secAchInfo ?? {};
    for (let i = 1; i <= level; i++) if (!levelTargeted?.contains(i)) return i;
    return 0;
  }

  private get isUnlocked(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.Task).allow;
  }

  private hasReward(type: BoxType): boolean {
    return this.tasksOf(type).some((task) => task.isReady) || this.readyBoxes(type).length > 0;
  }

  private tableOf(type: TaskType): Tasks {
    const tasks = this.taskAllInfo.get(type) ?? new Dictionary<number, TaskVO>();
    if (!this.taskAllInfo.contains(type)) this.taskAllInfo.add(type, tasks);
    return tasks;
  }

  /** Stores a complete list from the server, and removes the tasks that are no longer in it. */
  private replace(type: TaskType, records: Records): void {
    if (!records?.length) return;
    const tasks = this.tableOf(type);
    const named = new Set([...records].map(({ code }) => code));
    for (const code of tasks.getKeys()) if (!named.has(code)) tasks.remove(code);
    this.update(records, type);
  }

  private storeRecords(records: Records, type: TaskType, showTip: boolean): void {
    const tasks = this.tableOf(type);
    if (type === TaskType.FishingDaily && records.length === FISHING_ORDERS) tasks.clear();
    for (const record of records) {
      const knownTask = tasks.get(record.code);
      const task = knownTask ?? new TaskVO();
      task.update(record, type);
      if (!knownTask) tasks.add(task.code, task);
      this.dispatchEvent(TaskEvent.UpdateOneTaskInfo, task);
      if (knownTask && showTip) this.announce(task);
    }
    this.signalChange(type, records);
  }

  private signalChange(type: TaskType, records: Records): void {
    const [event, notice] = changeSignals[type as keyof typeof changeSignals] ?? [];
    if (event) this.dispatchEvent(event, records);
    if (notice) NoticeMgr.Ins.updateNotice(notice);
  }

  private announce(task: TaskVO): void {
    const goal = this.thresholds.take(task);
    const { config } = task;
    if (!goal || !config || !this.isUnlocked || task.isTarget) return;
    const isAchievement = config.type === TaskType.SecondAchievement;
    // A place isn't counted up to its goal.
    const isRank = isRankTask(goal.subType);
    const tab = config.type === TaskType.Daily ? TaskViewType.DailyTask : TaskViewType.WeeklyTask;
    const info = Object.assign(PoolMgr.impl(TaskAchievePopInfoVo), {
      titleStr: isAchievement ? i18n('成就任务') : config.name,
      descStr: goal.desc,
      code: task.code,
      popType: TaskPopType.Task,
      jumpCode: isAchievement ? TaskViewType.Achievement : tab,
      curValue: isRank ? 1 : task.key,
      maxValue: isRank ? 1 : (goal.target?.[0] ?? 0),
    });
    const { battleType } = config;
    if (battleType) this.heldToasts.set(battleType, [...(this.heldToasts.get(battleType) ?? []), info]);
    else this.showPop(info);
  }

  private releaseToasts(uuid: string): void {
    const battleType = BattleModule.Ins.getBattleByUUID(uuid)?.battleType;
    if (battleType === undefined || !this.isUnlocked) return;
    const toasts = this.heldToasts.get(battleType) ?? [];
    this.heldToasts.delete(battleType);
    for (const info of toasts) this.showPop(info);
  }

  /**
   * Daily tasks begin anew at midnight, and weekly ones on Mondays, when the server mails unclaimed rewards. Until their new
   * records arrive, they show no progress.
   */
  private beginDay(): void {
    if (this._dailyTaskInfo) this.dailyTaskInfo = new DailyTask_Task_S2C();
    this.beginAnew(TaskType.Daily);
    // Each day has other orders.
    this.taskAllInfo.get(TaskType.FishingDaily)?.clear();
    this.signalChange(TaskType.FishingDaily, new List());
    // The client's clock may still be a moment before midnight.
    const today = new ServerDate(TimerManager.getServerTime(false) + MAX_CLOCK_LAG);
    if (today.weekday !== MONDAY) return;
    if (this._weekTask) this.weekTask = new WeekTask_Task_S2C();
    this.beginAnew(TaskType.Week);
  }

  private beginAnew(type: BoxType): void {
    for (const task of this.tasksOf(type)) Object.assign(task, { key: 0, isDone: false, isTarget: false });
    this.signalChange(type, new List());
  }

  private requestAll(): void {
    const { Daily, SecondAchievement, Week, FishingDaily, FishingGearBreakthrough } = TaskType;
    for (const type of [Daily, SecondAchievement, Week, FishingDaily, FishingGearBreakthrough])
      this.fetch(type);
    this.GetSecondAchievementTask();
    TaskProxy.Ins.GetDailyTaskRequest({ type: Daily }, []);
    TaskProxy.Ins.GetWeekTaskRequest({ type: Week }, []);
  }

  /** Opens a page of the tasks, by default the daily ones. */
  private openTaskView(page?: TaskViewType): void {
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    JumpMgr.Ins.jumpTo(TaskView, page && { task_view: page });
  }
}
