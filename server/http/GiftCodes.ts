import { MailType } from '#proxy/proto/MailProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import type { Amount } from '../game/entities';
import { part } from '../game/part';
import { person } from '../game/people/people';
import type { World } from '../game/World';
import { sendMail } from '../game/world/index';
import type { Action } from './Directory';

/** Gift codes with their content. Each player can use a code once. */
const gifts: ReadonlyMap<string, readonly Amount[]> = new Map([
  ['HELLO2026', [diamonds(100), item(Item.SummonTicket, 2)]],
  ['MOONCAKE', [share(200, Item.Honey), item(Item.Torch, 3)]],
  ['FRIENDS', [share(400), item(Item.WishStar, 30)]],
]);

const own = part('GiftCodes', () => ({ taken: [] as string[] }));

const DONE = { success: 1 };
const no = (msg: string) => ({ success: 0, msg });

/** The service that redeems gift codes. Their content is sent by mail. */
export function giftCodeActions(world: World): Record<string, Action> {
  return {
    get_code: {
      signed: true,
      async answer(query) {
        const id = Number(query.get('player_id'));
        const found = world.accounts.role(id);
        const receiver = person(world, id);
        if (!found || !receiver) return no('找不到该玩家');
        const code = (query.get('code_id') ?? '').toUpperCase();
        const gift = gifts.get(code);
        if (!gift) return no('礼包码不存在');
        const { taken } = own(found);
        if (taken.includes(code)) return no('礼包码已使用');
        taken.push(code);
        sendMail(receiver, MailType.EMailTypeInvitationCode, gift);
        await found.account.file.save();
        return DONE;
      },
    },
  };
}
