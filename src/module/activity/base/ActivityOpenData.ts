/** What every screen of an activity is opened with: one screen may serve several codes. */
export interface ActivityOpenData {
  activityCode?: number;
  /** The one to show first of those that share a page. */
  tab?: number;
}
