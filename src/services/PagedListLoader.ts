import { maxListLimit } from "./allPages";
import { joinFilters, searchPair } from "./filters";

export type PageRequest = { limit: number; offset: number; sort: string; filter: string };
type PageResponse = { data: { totalCount?: number } };

type Options<Response, Params> = {
  readMethod: (request: Params & PageRequest) => Promise<Response>;
  /** Sent with every request. */
  params?: Params;
  limit?: number;
  sort?: string;
  filter?: string;
};

/** Once cancelled, `promise` rejects with the value it would have answered. */
export function makeCancelable<Value>(source: Promise<Value>) {
  let isCancelled = false;
  return {
    promise: source.then((value) => (isCancelled ? Promise.reject(value) : value)),
    cancel() {
      isCancelled = true;
    },
  };
}

/** Walks a list of the service, one page at a time. It keeps the place; the rows are the caller's to keep. */
export class PagedListLoader<Response extends PageResponse, Params extends object = object> {
  readonly #read: (page: PageRequest) => Promise<Response>;
  readonly #limit: number;
  #sort: string;
  #filter: string;
  #search = "";
  /** The rows asked for so far, the pending page included. */
  #offset = 0;
  /** 1 until the service has said, so that the first page is always asked for. */
  #total = 1;
  #pendingPage?: { promise: Promise<Response>; cancel: () => void };
  #pendingReload?: Promise<Response>;

  constructor({ readMethod, params, limit, sort = "", filter = "" }: Options<Response, Params>) {
    const ownParams = { ...params } as Params;
    this.#read = async (page) => readMethod({ ...ownParams, ...page });
    this.#limit = Math.min(limit || 100, maxListLimit);
    this.#sort = sort;
    this.#filter = filter;
  }

  /** The next page, or null when all were asked for. A page that failed is the next page again. */
  loadNext(): Promise<Response | null> {
    if (this.#pendingPage) return this.#pendingPage.promise;
    if (this.#offset >= this.#total) return Promise.resolve(null);

    const offset = this.#offset;
    this.#offset += this.#limit;
    const page = makeCancelable(this.#request(offset, this.#limit));
    this.#pendingPage = page;

    // Attached before any caller's handler, so callers find the loader up to date.
    page.promise.then(
      (response) => {
        if (this.#pendingPage !== page) return;
        this.#pendingPage = undefined;
        this.#total = response.data.totalCount ?? 0;
      },
      () => {
        if (this.#pendingPage !== page) return;
        this.#pendingPage = undefined;
        this.#offset = offset;
      },
    );
    return page.promise;
  }

  async loadAll(): Promise<true> {
    do await this.loadNext();
    while (this.#offset < this.#total);
    return true;
  }

  /** All rows asked for so far, in one request. */
  reload(): Promise<Response> {
    this.#pendingReload ??= this.#request(0, this.#offset).finally(() => {
      this.#pendingReload = undefined;
    });
    return this.#pendingReload;
  }

  /** The pending page's promise will reject with its answer. A pending reload goes on. */
  cancel() {
    this.#pendingPage?.cancel();
    this.#pendingPage = undefined;
  }

  reset() {
    this.#offset = 0;
    this.#total = 1;
    this.cancel();
  }

  search(field: string, text: string): this {
    this.reset();
    this.#search = searchPair(field, text);
    return this;
  }

  filter(filter: string): this {
    this.reset();
    this.#filter = filter;
    return this;
  }

  sort(sort: string): this {
    this.reset();
    this.#sort = sort;
    return this;
  }

  #request(offset: number, limit: number) {
    return this.#read({ limit, offset, sort: this.#sort, filter: joinFilters(this.#filter, this.#search) });
  }
}
