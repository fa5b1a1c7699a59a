import { releases } from '#core/stage/releases';
import { UIMgr } from '#framework/view/UIMgr';
import { modeComesLate } from '#module/battle/modeComesLate';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { MineFormationView } from './views';

modeComesLate(
  Feature.AbyssMaze,
  [ProtocolId.AbyssMaze, ProtocolId.AbyssMazeHero],
  () => import('./MineClearanceModule'),
);
// The chosen team is only saved when the player starts.
releases.obstacles.push(() => UIMgr.Ins.isOpen(MineFormationView));
