SELECT c.name, t.|
FROM shop.customers c
LEFT JOIN (SELECT customer_id, SUM(amount) AS total FROM invoices GROUP BY customer_id) t ON t.customer_id = c.id
WHERE c.country = 'NZ';
