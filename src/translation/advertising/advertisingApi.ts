/*
 * Describes what the advertising endpoints take and return, and wraps the calls to them. A serving
 * brings an advertisement with an impression token; a click sends that token under a click_id and
 * gets back a permit with a click token and a target; the events then carry these tokens to the
 * server. The caller passes a signal with which it can end a call early.
 */
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import type { LanguageCode } from '../../core/i18n/languageProfile';

export type AdvertisingContext = {
  readonly locale: LanguageCode;
  readonly platform: 'android';
  readonly visit_id: string;
  readonly region_code?: string;
};

export interface AdvertisingAd {
  readonly id: string;
  readonly revision_id: string;
  readonly locale: LanguageCode;
  readonly image_url: string;
  readonly alt: string;
  readonly impression_token: string;
}

export interface AdvertisingServing {
  /**
   * Subtracted from the end times to get a length, so the device's own date is never compared with
   * the server's.
   */
  readonly server_time: string;
  readonly valid_until: string;
  /** The next moment at which another advertisement may be served. */
  readonly next_boundary: string | null;
  /**
   * Null is a valid answer: the placeholder then stays until the window ends, without the retry
   * that a failed call gets.
   */
  readonly ad: AdvertisingAd | null;
}

export interface AdvertisingClickInput {
  readonly impression_token: string;
  readonly click_id: string;
  /**
   * Drawn from the visit at the tap and used again for the click event, so that request and event
   * carry the same number.
   */
  readonly sequence: number;
  readonly occurred_at: string;
}

export type AdvertisingTarget =
  | { readonly type: 'external'; readonly url: string }
  | { readonly type: 'course' | 'announcement'; readonly id: string };

export interface AdvertisingClickPermit {
  readonly server_time: string;
  readonly expires_at: string;
  readonly click_token: string;
  readonly target: AdvertisingTarget;
}

export interface AdvertisingEvent {
  readonly id: string;
  readonly visit_id: string;
  readonly sequence: number;
  readonly kind: 'impression' | 'image_failed' | 'click' | 'open_succeeded' | 'open_failed';
  readonly occurred_at: string;
  readonly impression_token: string;
  /**
   * Filled, like click_token, for clicks and their outcomes; display events leave both out.
   */
  readonly click_id?: string;
  readonly click_token?: string;
}

export interface AdvertisingEventsResult {
  readonly accepted: readonly string[];
  readonly rejected: readonly { readonly id: string; readonly reason: string }[];
}

/** How long any of the three calls is waited for. */
export const ADVERTISING_TIMEOUT_MS = 10_000;

const BASE = '/api/v1/advertising';

/**
 * A stored answer would have its window counted afresh from the new request and so hold too long,
 * hence no-store.
 */
const options = (signal: AbortSignal): HttpCallOptions => ({
  signal,
  strictEnvelope: true,
  timeoutMs: ADVERTISING_TIMEOUT_MS,
  headers: { 'Cache-Control': 'no-store' },
});

/** Answers come unchecked, and nothing is tried again here: each caller has its own rule. */
export const advertisingApi = {
  async current(context: AdvertisingContext, signal: AbortSignal) {
    const call = { ...options(signal), query: context };
    return (await httpClient.get<AdvertisingServing>(`${BASE}/current`, call)).data;
  },
  async click(input: AdvertisingClickInput, signal: AbortSignal) {
    const path = `${BASE}/click`;
    return (await httpClient.post<AdvertisingClickPermit>(path, input, options(signal))).data;
  },
  async events(events: readonly AdvertisingEvent[], signal: AbortSignal) {
    const path = `${BASE}/events`;
    return (await httpClient.post<AdvertisingEventsResult>(path, { events }, options(signal))).data;
  },
};
