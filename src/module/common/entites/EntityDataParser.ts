import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import type {
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { Listener } from '#runtime/Listener';
import { PoolMgr } from '#runtime/PoolMgr';
import { single } from '#runtime/single';
import { CommonRewardPreviewView, CommonRewardView } from '../views';
import { type BaseEntityParser, tellStore } from './parser/BaseEntityParser';
import { parserClasses } from './parser/RegisterEntityParser';
import { ServerCostList } from './ServerCostList';
import { ServerRewardList } from './ServerRewardList';

type Reward = SClientReward_GameDef_S2C;
type Cost = SClientCost_GameDef_S2C;

/** Fields with the same names in rewards and costs, and the entity type that each holds. */
const amounts = [
  ['money', EntityType.EEntityTypeMoney],
  ['exp', EntityType.EEntityTypeExp],
  ['items', EntityType.EEntityTypeItem],
] as const;
const pieces = [
  ['equips', EntityType.EEntityTypeEquip],
  ['heroArtifacts', EntityType.EEntityTypeHeroArtifact],
  ['runes', EntityType.EEntityTypeRune],
  ['magicals', EntityType.EEntityTypeMagical],
  ['heroDermas', EntityType.EEntityTypeDerma],
  ['summonerDermas', EntityType.EEntityTypeSummonerDerma],
] as const;

/** Lists of a reward in the order in which they are shown, and the entity type that each holds. */
const rewardLists = [
  ...amounts,
  ['heros', EntityType.EEntityTypeHero],
  ...pieces,
  ['fishes', EntityType.EEntityTypeFish],
] as const satisfies readonly (readonly [keyof Reward, EntityType])[];

const costLists = [
  ...amounts,
  ['heroUuids', EntityType.EEntityTypeHero],
  ...pieces,
  ['fisheUuids', EntityType.EEntityTypeFish],
] as const satisfies readonly (readonly [keyof Cost, EntityType])[];

/** Column `showType` of items and experience. With other values a reward opens the reward screen. */
enum ShowType {
  Toast = 1,
  /** On the reward screen if another reward opens it, otherwise as a toast. */
  WithOthers = 2,
}

/** Options of the reward screen. */
export interface RewardOptions {
  /** Text below the rewards; `entityListShow` lists things under it. */
  rewardTip?: string;
  entityListShow?: RewardList;
  /** Layer of the reward screen; `View` by default. */
  specialLayer?: UILayerType;
}

/** A reward that reaches the stores when `give` is called, or never after `drop`. */
export interface HeldReward {
  give(): void;
  drop(): void;
}

/** Rewards for the reward screen and rewards for toasts, each with their indices in the whole list. */
export interface SplitRewards {
  readonly showOnView: RewardList;
  readonly showOnViewParserIndexList: number[];
  readonly showOnPop: RewardList;
  readonly showOnPopParserIndexList: number[];
}

/**
 * Applies the rewards and costs of replies to the stores, each exactly once. Small rewards are shown as toasts; the
 * others reach their stores when the reward screen closes.
 */
export class EntityDataParser extends Listener {
  static get Ins(): EntityDataParser {
    return single(EntityDataParser);
  }

  /** Called with each reward that the player gets, before it is shown. */
  onReward: (rewards: ServerRewardList) => void = () => {};
  /** Called with each cost that the player pays. */
  onCost: (costs: ServerCostList) => void = () => {};
  /** Rewards that may not have reached their stores yet: shown on the reward screen, or held back. */
  private readonly pending = new Set<ServerRewardList>();

  constructor() {
    super();
    // The reward screen applies what it has shown. This applies the rest, for instance if its files didn't load.
    UIMgr.Ins.addListener(UIEventType.Close, (_, [name]) => {
      if (name === CommonRewardView.name) this.giveWaiting();
    });
    // Includes rewards for which a feature opens the screen itself.
    CommonRewardView.onAsked = ({ serverReward }) => {
      if (serverReward) this.pending.add(serverReward);
    };
    CommonRewardView.join = (earlier, later) => ({ ...later, earlier });
    // The data that the server sends after a login includes these rewards, and replaces the stores' content.
    for (const reply of ['LoginGameR', 'GetLoginGameCommonInfoR'] as const) {
      LoginGameProxy.Ins.listen(reply, () => this.giveWaiting());
    }
  }

  /** Reads a reward for a screen that only shows it; the stores don't change. */
  getRewardFromSClientReward(reward: Reward | undefined): ServerRewardList | undefined {
    return reward && this.read(reward, PoolMgr.impl(ServerRewardList));
  }

  getCostFromSClientCost(cost: Cost | undefined): ServerCostList | undefined {
    if (!cost) return undefined;
    const list = PoolMgr.impl(ServerCostList);
    for (const [field, type] of costLists) this.parseGetCostList(type, cost[field], list);
    return list.parsers.length ? list : undefined;
  }

  /**
   * Takes the cost from the stores, then shows and gives the reward, or those of several replies. Without `show`
   * nothing is shown; without `apply` the reward is shown but not given.
   */
  handleClientRewardAndCost(
    reward: Reward | Iterable<Reward> | undefined,
    cost?: Cost,
    show = true,
    apply = true,
    options: RewardOptions = {},
  ): void {
    const costs = this.getCostFromSClientCost(cost);
    if (costs) {
      this.onCost(costs);
      costs.handleClientCost();
      recycle(costs);
    }
    if (!reward) return;
    const rewards = PoolMgr.impl(ServerRewardList);
    for (const each of Symbol.iterator in reward ? reward : [reward]) this.read(each, rewards);
    if (apply) this.onReward(rewards);
    if (show) {
      this.show(rewards, apply, options);
      // Recycles only the list, as the reward screen still uses its parsers.
      PoolMgr.recover(rewards);
    } else {
      if (apply) rewards.handleClientReward();
      recycle(rewards);
    }
  }

  /** Shows the rewards that an action would bring, and returns all of them. */
  handleClientRewardPreviewAndCost(
    preview: SClientRewardPreview_GameDef_S2C | undefined,
    _cost?: Cost,
    show = true,
  ): RewardList | undefined {
    if (!preview) return undefined;
    const list = EntityDataLoader.Ins.getRewardList(preview.rewards);
    if (show) {
      const { showOnView: entityList } = this.processRewardList(list);
      UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
    }
    return list;
  }

  /** Separates toasts from rewards for the reward screen. */
  processRewardList(list: RewardList): SplitRewards {
    const split: SplitRewards = {
      showOnView: new RewardList(),
      showOnViewParserIndexList: [],
      showOnPop: new RewardList(),
      showOnPopParserIndexList: [],
    };
    for (const [index, entity] of [...list.entites].entries()) {
      const target = isToast(entity) ? 'showOnPop' : 'showOnView';
      split[target].addEntity(entity);
      split[`${target}ParserIndexList`].push(index);
    }
    return split;
  }

  /** Adds a parser for each record. Types without a registered parser are skipped. */
  parseGetRewardList(type: number, records: Iterable<object>, list: ServerRewardList): ServerRewardList {
    this.parse(type, records, (parser, record) => {
      parser.initByReward(record as object);
      list.addParser(parser);
    });
    return list;
  }

  parseGetCostList(type: number, records: Iterable<unknown>, list: ServerCostList): ServerCostList {
    this.parse(type, records, (parser, record) => {
      parser.initByCost(record);
      list.addParser(parser);
    });
    return list;
  }

  /** Gives all pending rewards. Call it before the stores are refilled by the server, whose data includes them. */
  giveWaiting(): void {
    for (const list of this.pending) list.handleClientReward();
    this.pending.clear();
  }

  /**
   * Delays a reward until another screen than the reward screen has presented it. If the server sends the whole content
   * of the store first, the reward isn't added again.
   */
  holdBack(reward: Reward): HeldReward {
    const list = this.read(reward, new ServerRewardList());
    this.onReward(list);
    const drop = () => this.pending.delete(list);
    this.pending.add(list);
    return {
      drop,
      give: () => {
        drop();
        list.handleClientReward();
      },
    };
  }

  /**
   * Drops pending rewards of a type, or of one thing. A store calls it after taking its whole content from the server,
   * which includes them.
   */
  settle(type: number, code?: number): void {
    for (const list of this.pending) list.settle(type, code);
  }

  private read(reward: Reward, list: ServerRewardList): ServerRewardList {
    for (const [field, type] of rewardLists) this.parseGetRewardList(type, reward[field], list);
    return list;
  }

  private parse(
    type: number,
    records: Iterable<unknown> = [],
    add: (parser: BaseEntityParser, record: unknown) => void,
  ): void {
    const Parser = parserClasses.get(type);
    if (Parser) for (const record of records) add(PoolMgr.impl(Parser) as BaseEntityParser, record);
  }

  private show(rewards: ServerRewardList, apply: boolean, options: RewardOptions): void {
    const serverReward = new ServerRewardList();
    const toasts: BaseEntityDataLoader[] = [];
    const opens = rewards.parsers.some(({ loader }) => loader && !isToast(loader) && !joinsOthers(loader));
    for (const parser of [...rewards.nameless, ...rewards.parsers]) {
      const { loader } = parser;
      if (loader && opens && !isToast(loader)) {
        serverReward.addParser(parser);
        continue;
      }
      if (loader) toasts.push(loader);
      else {
        const { type, code } = parser.entity;
        this.logWarning('[EntityDataParser.processRewardList]', `找不到配置 type=${type} code=${code}`);
      }
      if (apply) tellStore(parser, 'handleClientReward');
    }
    if (serverReward.length) this.openScreen(serverReward, apply, options);
    // Toasts come last, as they are placed above the title of the reward screen.
    for (const loader of toasts) PopMgr.Ins.addRewardMsg(loader);
  }

  private openScreen(serverReward: ServerRewardList, apply: boolean, options: RewardOptions): void {
    const { rewardTip, entityListShow, specialLayer = UILayerType.View } = options;
    const data = { entityList: serverReward.rewardList, rewardTip, entityListShow };
    UIMgr.Ins.open(CommonRewardView, specialLayer, apply ? { ...data, serverReward } : data);
    if (!UIMgr.Ins.isOpen(CommonRewardView)) this.giveWaiting();
  }
}

const isToast = (entity: BaseEntityDataLoader): boolean => showTypeOf(entity) === ShowType.Toast;

const joinsOthers = (entity: BaseEntityDataLoader): boolean => showTypeOf(entity) === ShowType.WithOthers;

function showTypeOf({ type, config }: BaseEntityDataLoader): number {
  if (type !== EntityType.EEntityTypeExp && type !== EntityType.EEntityTypeItem) return 0;
  return Number((config as { showType?: string }).showType);
}

/** Recycles a list and its parsers. Only for lists that no screen uses. */
function recycle(list: ServerRewardList | ServerCostList): void {
  for (const parser of list.parsers) PoolMgr.recover(parser);
  if (list instanceof ServerRewardList) for (const parser of list.nameless) PoolMgr.recover(parser);
  PoolMgr.recover(list);
}
