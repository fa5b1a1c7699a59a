import { ErrorCodeLO } from '#config/table/ErrorCodeLO';
import { type ErrorParser, SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { LogMgr } from '#runtime/LogMgr';

/** Shows the player why the server refused a request. Errors without a text for players are only logged. */
export class ProxyErrorParser implements ErrorParser {
  error(module: number, cmd: number, err: number): void {
    const row = ErrorCodeLO.get(err);
    if (row && row.showServerMsg > 0) {
      PopMgr.Ins.show(row.errorStr);
      return;
    }
    const socket = SocketMgr.Ins;
    LogMgr.logWarning(`${socket.getModuleName(module)} ${socket.getCmdName(module, cmd)} refused: ${err}`);
  }
}
