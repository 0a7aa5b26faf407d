/** Where back leads from each page of the dates flow when its own history has nothing earlier. */
export const DATES_BACK_PAGE = {
  discover: 'discover',
  detail: 'discover',
  create: 'discover',
  placePicker: 'create',
  applications: 'myDates',
  finalConfirm: 'detail',
  checkIn: 'myDates',
  arrived: 'checkIn',
  lifecycle: 'myDates',
  dateCases: 'myDates',
  pendingNoShow: 'arrived',
  myDates: 'discover',
  doubleDetail: 'discover',
  preDateConfirm: 'myDates',
  completed: 'myDates',
  conversation: 'myDates',
  notifications: 'myDates',
} as const;

export type DatesPage = keyof typeof DATES_BACK_PAGE;
