/** Answers the requests it knows and leaves the others to the next service. */
export type Service = (request: Request) => Response | Promise<Response | null> | null;

export async function firstAnswer(
  services: readonly Service[],
  request: Request,
): Promise<Response | null> {
  for (const service of services) {
    const response = await service(request);
    if (response) return response;
  }
  return null;
}
