import { TaskPopType } from '../TaskModuleEventType';

/** What a toast says. Pooled: a toast that was shown gives it back. */
export class TaskAchievePopInfoVo {
  titleStr = '';
  descStr = '';
  code = 0;
  popType = TaskPopType.None;
  /** The tab of the task panel, or the activity. */
  jumpCode = 0;
  curValue = 0;
  /** 0 shows no bar. */
  maxValue = 0;
  /** Milliseconds that it waits before it comes. */
  delayTime = 0;

  recover(): void {
    Object.assign(this, new TaskAchievePopInfoVo());
  }
}
