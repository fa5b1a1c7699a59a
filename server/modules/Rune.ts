import { RuneLO, RuneUnlockLO } from '#config/table/gear';
import * as RuneProto from '#proxy/proto/RuneProto';
import { isRuneSlotOpen } from '#rules/growth/runes';
import { own as adventureOf } from '../game/adventure/state';
import { entityKinds, give } from '../game/entities';
import { allRunes, putDown, putOn, RUNE, runeGifts, runeKind } from '../game/gear/runes';
import { handlers } from '../game/handlers';
import { heroesOf } from '../game/heroes/state';
import { addToHeroes } from '../game/heroRules';
import { enrich } from '../game/richPlayer';
// What a rich player wears goes by his stage and his heroes, which have to be there first.
import './HangUpSystem';
import './Hero';

entityKinds[RUNE] = runeKind;
addToHeroes((owner, { uuid }) => runeGifts(owner, uuid));

/** A few of every rune, and the first hero wears some. */
enrich((player) => {
  if (allRunes(player).length) return;
  const rows = RuneLO.store.getValues();
  give(
    player,
    rows.map(({ code, level }) => [RUNE, code, 8 - level]),
  );
  const [hero] = heroesOf(player).heroes;
  const { section } = adventureOf(player);
  const open = RuneUnlockLO.store.getValues().filter(({ pos }) => isRuneSlotOpen(pos, section));
  open.slice(0, -2).forEach(({ pos, type }, place) => {
    const rune = rows.filter((row) => row.type === type)[place % 4];
    const stack = allRunes(player).find(({ code, pos: slot }) => code === rune.code && !slot);
    if (hero && stack?.uuid) putOn(player, stack.uuid, hero.uuid, pos);
  });
});

export default handlers(RuneProto, {
  GetRuneInfo: (player) => ({ runeList: allRunes(player) }),
  PutOnRune: (player, { uuid, heroUuid, pos }) => ({ runeList: putOn(player, uuid, heroUuid, pos) }),
  PutDownRune: (player, { heroUuid, pos }) => ({ runeList: putDown(player, heroUuid, pos) }),
});
