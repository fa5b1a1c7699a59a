import { TaskPopType } from '../TaskModuleEventType';

/** Contents of a toast, which returns them to the pool after it was shown. */
export class TaskAchievePopInfoVo {
  titleStr = '';
  descStr = '';
  code = 0;
  popType = TaskPopType.None;
  /** Tab of the task panel, or code of the activity, that a tap opens. */
  jumpCode = 0;
  curValue = 0;
  /** 0 shows no bar. */
  maxValue = 0;
  /** Milliseconds until the toast shows. */
  delayTime = 0;

  recover(): void {
    Object.assign(this, new TaskAchievePopInfoVo());
  }
}
