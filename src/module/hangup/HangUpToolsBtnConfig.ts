import { BTN_ID } from '#module/main/MainBtnConfig';

/** Groups of buttons around the battlefield. The screen has a node for each, with the same name. */
export type ButtonGroup =
  | 'TOP'
  | 'RIGHT'
  | 'RIGHT2'
  | 'LEFT_FIX'
  | 'LEFT_TOP'
  | 'LEFT'
  | 'LEFT_BOTTOM'
  | 'CENTER_BOTTOM'
  | 'RIGHT_BOTTOM';

/**
 * Buttons of each group, in their order. The lists are read again at each update, so an activity can add a button while
 * the game runs.
 */
export const HANDUP_BTN_GROUP_CONFIG: Record<ButtonGroup, readonly BTN_ID[]> = {
  TOP: [],
  RIGHT: [
    BTN_ID.Activity345,
    BTN_ID.Activity2,
    BTN_ID.Activity12,
    BTN_ID.FIX_ACTIVITY,
    BTN_ID.CYCLE_ACTIVITY,
    BTN_ID.Activity334,
    BTN_ID.FIRST_RECHARGE,
    BTN_ID.Activity5,
    BTN_ID.ACTIVITY_USER_NAME_RECHARGE,
    BTN_ID.Activity32,
  ],
  RIGHT2: [
    BTN_ID.ActivityMidAutumn,
    BTN_ID.ActivityLantern,
    BTN_ID.Holiday,
    BTN_ID.Activity341,
    BTN_ID.Holiday2,
    BTN_ID.Holiday3,
    BTN_ID.Holiday4,
  ],
  LEFT_FIX: [BTN_ID.MinGame],
  LEFT_TOP: [],
  LEFT: [BTN_ID.FRIEND, BTN_ID.RANK, BTN_ID.MAIL, BTN_ID.TASK, BTN_ID.CommunityWelfare],
  LEFT_BOTTOM: [BTN_ID.Shop, BTN_ID.Gacha, BTN_ID.ToyMaker, BTN_ID.Guild, BTN_ID.FISH],
  CENTER_BOTTOM: [],
  RIGHT_BOTTOM: [],
};
