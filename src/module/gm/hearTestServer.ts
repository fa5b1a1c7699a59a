/*
 * Keeps the client in step with what test commands change on the server. A listener for each
 * message of TestProto hands its rewards and costs to EntityDataParser, and a reply with neither
 * is passed over. A changed server time takes a second trip: UpdateTimeByBackStageP triggers a
 * ping, whose reply goes to GameMgr.
 */
import { GameMgr } from '#core/manager/GameMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { Protocol } from '#proxy/define/Protocol';
import type { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { PingR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import * as TestProto from '#proxy/proto/TestProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { TestProxy } from '#proxy/proxy/TestProxy';

interface Gains {
  readonly clientReward?: SClientReward_GameDef_S2C;
  readonly clientCost?: SClientCost_GameDef_S2C;
}

/** Applies the rewards and costs in all replies to test commands. */
export function hearTestServer(): void {
  for (const { cmd } of Protocol.of(TestProto).messages) {
    TestProxy.Ins.addListener(cmd, (_, [reply]: [Gains]) => {
      const { clientReward, clientCost } = reply;
      if (clientReward || clientCost)
        EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost);
    });
  }
  TestProxy.Ins.listen('UpdateTimeByBackStageP', requestTime);
}

/** Requests the server's time, after a tester has changed it. */
function requestTime(): void {
  const waiter = new RequestWaiter<PingR_LoginGame_S2C>(({ sysDt }) => {
    // A reply whose sysDt is zero or negative leaves the client's time as it was.
    if (sysDt > 0) GameMgr.Ins.updateTimeDValue(sysDt);
  });
  LoginGameProxy.Ins.PingRequest({ liveState: GameMgr.Ins.liveState() }, [waiter]);
}
