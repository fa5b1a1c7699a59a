import * as EquipProto from '#proxy/proto/EquipProto';
import { gearAttributes, pieceSectionCap } from '#rules/growth/equipment';
import { enrich } from '../game/dev/richPlayer';
import { keepPieces, pieceInfo, piecesOf } from '../game/gear/pieces';
import { advancePiece, raiseAllPieces, raisePiece, resetPieces } from '../game/gear/raisePieces';
import { handlers } from '../game/handlers';
import { addToHeroes } from '../game/heroes/hero';
import { heroesOf } from '../game/heroes/state';
import { atLogin } from '../game/player/loginInfo';

addToHeroes((owner, { uuid }) => gearAttributes(piecesOf(owner, uuid)));

atLogin((player) => ({
  equipInfo: {
    equipList: heroesOf(player).heroes.flatMap(({ uuid }) => piecesOf(player, uuid).map(pieceInfo)),
  },
}));

/** Every second piece is ready for a new section, the others for new levels. */
enrich('Equip', (player) => {
  for (const { uuid, level } of heroesOf(player).heroes) {
    const pieces = piecesOf(player, uuid);
    if (pieces.some((piece) => piece.level > 1)) continue;
    const grown = pieces.map((piece, place) => {
      const section = Math.max(1, Math.floor(level / 25) - place);
      const cap = pieceSectionCap(piece.code, section);
      return { ...piece, section, level: place % 2 ? cap : cap - 7 };
    });
    keepPieces(player, uuid, grown);
  }
});

export default handlers(EquipProto, {
  EquipUpGrade: (player, { uuid, num }) => raisePiece(player, uuid, num),
  EquipUpSection: (player, { uuid }) => advancePiece(player, uuid),
  EquipOneKeyUpGrade: (player, { heroUuid }) => raiseAllPieces(player, heroUuid),
  OneKeyRollBackEquip: (player, { heroUuid }) => resetPieces(player, heroUuid),
});
