import axios, { type CancelToken } from "axios";
import { useEffect, useRef, useState } from "react";

/**
 * For the `cancelToken` of `apiClient` requests that should end with the component.
 * @unlinked The screens read through the caches, which drop a late answer themselves.
 */
export function useCancelToken(): CancelToken {
  const [source] = useState(() => axios.CancelToken.source());
  const isMounted = useRef(false);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      // Strict mode unmounts and mounts again in one go, and a cancelled token cannot be revived.
      queueMicrotask(() => {
        if (!isMounted.current) source.cancel();
      });
    };
  }, [source]);

  return source.token;
}
