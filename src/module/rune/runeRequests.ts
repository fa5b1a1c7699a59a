import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { RuneProxy } from '#proxy/proxy/RuneProxy';
import { RuneModule } from './RuneModule';

interface Wearing {
  readonly uuid: string;
  readonly heroUuid: string;
  readonly pos: number;
}

/** One after the other: a second press would spend another rune of the stack. */
let isBusy = false;

function ask(send: (args: unknown[]) => void): void {
  if (isBusy) return;
  isBusy = true;
  const end = () => {
    isBusy = false;
  };
  const fail = (failure: RequestFailure) => {
    end();
    RuneModule.Ins.doubt(failure);
  };
  send([new RequestWaiter(end, fail)]);
}

/** What the rune screens ask the server for. The rune store hears the answers. */
export const runeRequests = {
  /** Whatever the place holds is replaced. */
  putOn: (wearing: Wearing): void => ask((args) => RuneProxy.Ins.PutOnRuneRequest(wearing, args)),
  putDown: (wearing: Wearing): void => ask((args) => RuneProxy.Ins.PutDownRuneRequest(wearing, args)),
  putDownAll: (heroUuid: string): void => runeRequests.putDown({ uuid: '', heroUuid, pos: 0 }),
};
