/** A read that has never succeeded is `isLoading` again with every poll. A screen should wait for it only once. */
export const isFirstLoad = (read: { isLoading: boolean; error?: unknown }) => read.isLoading && !read.error;
