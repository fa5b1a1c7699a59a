import { Component } from '#engine/scene/Component';
import { LogMgr } from '#framework/runtime/LogMgr';

/** Base of cells and widgets. */
export class BaseComponent extends Component {
  log(...values: unknown[]): void {
    LogMgr.log(...values);
  }

  logWarning(...values: unknown[]): void {
    LogMgr.logWarning(...values);
  }

  logError(...values: unknown[]): void {
    LogMgr.logError(...values);
  }
}
