/*
 * Joins one visit, one event queue and one recorder, and passes tab and identity changes on to
 * them.
 */
import { createListeners } from '../../core/state/store';
import { randomUuid } from '../../platform/crypto';
import { AdvertisingEventQueue } from './AdvertisingEventQueue';
import { AdvertisingEventRecorder } from './AdvertisingEventRecorder';
import { AdvertisingVisit } from './AdvertisingVisit';
import { advertisingApi } from './advertisingApi';
import { monotonicTiming } from './timing';

/** Lives as long as the navigation root, so that events still go out after the hub was left. */
export class AdvertisingVisitScope {
  readonly visit = new AdvertisingVisit(randomUuid, monotonicTiming.now);
  readonly events = new AdvertisingEventQueue({ ...monotonicTiming, send: advertisingApi.events });
  /**
   * Must stay below visit and events: fields are initialised from top to bottom, and this one
   * takes both.
   */
  readonly recorder = new AdvertisingEventRecorder(this.visit, this.events, randomUuid);
  private readonly listeners = createListeners();
  readonly subscribeIdentity = this.listeners.subscribe;

  selectTab(selected: boolean): void {
    if (selected) this.visit.enterTab();
    else this.visit.leaveTab();
  }

  identityChanged(): void {
    // Waiting events go before the visit changes, and listeners are told last, so that they
    // already find the new visit.
    this.events.clear();
    this.recorder.reset();
    this.visit.identityChanged();
    this.listeners.notify();
  }
}
