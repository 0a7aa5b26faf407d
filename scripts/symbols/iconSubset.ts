/** The icons that the app carries, by their Material Symbols names. */
const NAMES =
  'groups menu lock stars explore chat chat_bubble calendar_month favorite_border g_translate ' +
  'translate school person check_box_outline_blank search bookmark_border menu_book ' +
  'interpreter_mode grid_view add_circle format_list_bulleted search_off close forum wifi_off ' +
  'cloud_sync cloud_off progress_activity sync sync_problem more_vert push_pin notifications_off ' +
  'image location_on mic graphic_eq arrow_back arrow_forward chevron_left chevron_right ' +
  'add_photo_alternate mood keyboard send backspace delete_outline error_outline refresh login ' +
  'person_add delete_sweep lock_reset battery_full signal_cellular_alt wifi flag block ' +
  'person_remove report play_arrow pause stop replay volume_up language photo_camera add circle ' +
  'check done schedule reply content_copy info warning account_balance_wallet assignment_late ' +
  'autorenew calendar_today check_circle credit_card directions_walk error event_busy expand_more ' +
  'favorite filter_alt group help_outline local_cafe local_fire_department more_horiz movie ' +
  'near_me paid payments person_cancel person_pin_circle qr_code_scanner radio_button_unchecked ' +
  'restaurant shield shield_lock tune unfold_more verified verified_user account_balance add_card ' +
  'assignment_return currency_exchange hourglass_top monetization_on receipt_long redeem sync_alt ' +
  'toll monitoring local_florist remove inbox support_agent visibility visibility_off';

/** Icons that are also drawn a little larger than a plain one. */
const ALSO_LARGER =
  'menu lock search_off close forum wifi_off cloud_sync location_on mic chevron_right send ' +
  'error_outline refresh schedule info warning account_balance_wallet check_circle error ' +
  'filter_alt group paid hourglass_top receipt_long redeem local_florist inbox';

/**
 * Eight variants of weight 500 and grade 0, from '500/0/20' to '500/0/48', written in the same
 * form as those in ICON_SUBSET.
 */
const MEDIUM = [20, 22, 23, 24, 26, 28, 44, 48].map((size) => `500/0/${size}`);

/**
 * These come after the standard variants of an icon. A name counts only if NAMES has it too, as
 * the list is built from there. For example, chevron_right gets four standard sizes, the larger
 * 28, eight medium ones and its own three, sixteen in all; lock ends with six.
 */
const FURTHER: Record<string, string[]> = {
  chat_bubble: MEDIUM,
  bookmark_border: MEDIUM,
  menu_book: MEDIUM,
  interpreter_mode: MEDIUM,
  chevron_right: [...MEDIUM, '500/0/36', '500/0/38', '300/0/24'],
  lock: ['500/0/24'],
  stars: ['500/0/24'],
  grid_view: ['500/0/20'],
};

/**
 * Splitting at single spaces means that each piece of the text above except the last must end with
 * a space. Without the one after "send", the set would hold "senderror_outline" and both icons
 * would lose their size 28. A name that NAMES lacks has no effect here.
 */
const larger = new Set(ALSO_LARGER.split(' '));

/** Each icon with its variants, "weight/grade/optical size"; the first of equally near ones wins. */
export const ICON_SUBSET: [name: string, variants: string[]][] = NAMES.split(' ').map((name) => [
  name,
  [
    '400/0/20',
    '400/0/24',
    ...(larger.has(name) ? ['400/0/28'] : []),
    '400/0/44',
    '400/0/48',
    ...(FURTHER[name] ?? []),
  ],
]);
