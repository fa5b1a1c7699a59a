import * as TaskProto from '#proxy/proto/TaskProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Tasks, achievements and their rewards. */
export class TaskProxy extends proxyOf(TaskProto, { noCallback: ['GetTaskInfoR'] }) {
  static get Ins(): TaskProxy {
    return single(TaskProxy);
  }

  constructor() {
    super();
    // Sent with [request, callback]: the callback needs the request to know which tasks these are.
    this.listen('GetTaskInfoR', (_, [reply, [request, callback]]) => {
      if (!reply.tasks.length) this.log('【GetTaskInfoRResponse】没有数据', request);
      else if (typeof callback === 'function') callback(reply, request);
    });
  }
}
