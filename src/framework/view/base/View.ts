import { ClassUtils } from '#runtime/ClassUtils';
import { ResBase } from './ResBase';

/** A screen part that can be shown and closed. */
export class View extends ResBase {
  /** The class name. */
  get name(): string {
    return ClassUtils.getClassName(this);
  }

  /** Whether it is drawn: open and not covered by an opaque view. */
  visible = false;

  close(_flag = true): void {}
}
